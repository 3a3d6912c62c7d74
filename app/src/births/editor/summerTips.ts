import { popModalConfirm } from '@/core/sheets'

export const tipSummer = () =>
  popModalConfirm({
    title: '夏令时',
    content:
      '夏令时，也叫夏时制、日光节约时制，是在夏天将时钟拨快1小时，我国在1986-1991期间的夏天实施过，其他国家的夏令时各不相同。KorvaniAPP不会自动处理夏令时，请自行判断是否需要开启。',
    showCancel: false
  })

export const tipChineseSummer = () =>
  popModalConfirm({
    title: '中国夏令时',
    nodes:
      '1986年4月，我国在全国范围内实行夏时制，具体做法是：每年从四月中旬第一个星期日的凌晨2时整（北京时间），将时钟拨快一小时，即将表针由2时拨至3时，夏令时开始；到九月中旬第一个星期日的凌晨2时整（北京夏令时），再将时钟拨回一小时，即将表针由2时拨至1时，夏令时结束。从' +
      '<strong style="color: #f56298">1986年到1991年</strong>' +
      '的六个年度，除1986年因是实行夏时制的第一年，从5月4日开始到9月14日结束外，其它年份均按规定的时段施行。在夏令时开始和结束前几天，新闻媒体均刊登有关部门的通告。1992年起，夏令时暂停实行。',
    showCancel: false
  })

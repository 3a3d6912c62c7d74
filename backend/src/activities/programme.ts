import type { ActivityInfo } from '@korvani/contract'

/** What is announced at the moment, by id. */
export const programme: Record<number, Omit<ActivityInfo, 'user_id'>> = {
  1: {
    title: '跟着月亮过一周',
    sub_title: '从新月到上弦，每天十分钟',
    author: 'Korvani',
    datetime: '每月新月当天起，共七天',
    desc_tag: '免费',
    brief: '每天看一次月亮，记下它的位置和自己的心情，一周之后再对照本命月亮。',
    cover: '/static/app/activities/moon-week.svg',
    content:
      '<p>月亮每两天半换一个星座，是一天之中变化最快的星。这一周我们只看它。</p>' +
      '<p><strong>每天做三件事</strong></p>' +
      '<p>1. 在星象日历里查看月亮所在的星座。</p>' +
      '<p>2. 日落后找到月亮，留意它的形状和高度。</p>' +
      '<p>3. 用一句话记下当天的心情。</p>' +
      '<hr>' +
      '<p>第七天，把七句话和自己的本命月亮放在一起读，看看哪几天最像自己。</p>',
    status: 1,
    type: 0,
    pay_type: 1,
    price: 0,
    client_id: '',
    client_image: ''
  },
  2: {
    title: '读懂自己的本命盘',
    sub_title: '四次线上小班课',
    author: 'Korvani',
    datetime: '每月第一个周六起，连续四周，20:00至21:30',
    desc_tag: '小班课',
    brief: '从太阳、月亮和上升开始，四次课读完一张本命盘。',
    cover: '/static/app/activities/natal-class.svg',
    content:
      '<p>适合第一次读盘的人。每次课先讲方法，再用学员自己的星盘练习。</p>' +
      '<p><strong>第一次</strong>　太阳、月亮、上升：三个最常用的位置。</p>' +
      '<p><strong>第二次</strong>　行星与十二星座：动力和表达方式。</p>' +
      '<p><strong>第三次</strong>　十二宫：事情发生在哪里。</p>' +
      '<p><strong>第四次</strong>　相位：行星之间的配合与拉扯。</p>' +
      '<hr>' +
      '<p>开课前请准备好出生时间，最好准确到十五分钟以内。</p>',
    status: 1,
    type: 0,
    pay_type: 2,
    price: 9900,
    client_id: '',
    client_image: ''
  }
}

import type { FamousNotes, ServerBirthInfo } from '@korvani/contract'
import type { Database } from '../core/database'
import { houses, positions } from '../sky/ephemeris'
import { julianDay } from '../sky/moment'

interface Person extends FamousNotes {
  name: string
  sex: number
  date: string
  time: string
  address: string
  lat: number
  lng: number
}

/** Below it lie the ids of the sample births on every phone, which the app would take for the same record. */
const firstId = 1001

/** The library begins with a few people whose hour of birth was written down. */
export function addFirstPersons(db: Database) {
  for (const [index, person] of persons.entries()) {
    const { name, sex, date, time, address, lat, lng, ...notes } = person
    db.run(
      'INSERT INTO famous_births (id, info, notes) VALUES (?, ?, ?)',
      firstId + index,
      JSON.stringify(birthInfo({ name, sex, date, time, address, lat, lng })),
      JSON.stringify(notes)
    )
  }
}

function birthInfo(person: Omit<Person, keyof FamousNotes>): Omit<ServerBirthInfo, 'id'> {
  const { lat, lng, address } = person
  // All of them lived by the sun of their own town.
  const zone = Math.round((-lng / 15) * 100) / 100
  const moment = julianDay({ ...person, zone })
  const { Sun, Moon } = positions(moment, ['Sun', 'Moon'])
  return {
    ...person,
    type: 8,
    summer: 0,
    birth_zone: zone,
    delta: 1,
    lat_current: lat,
    lng_current: lng,
    address_current: address,
    zone_current: zone,
    sun: signOf(Sun.lng),
    moon: signOf(Moon.lng),
    asc: signOf(houses(moment, person).asc),
    remark: '',
    keywords: '',
    update_time: 0,
    is_local: 0,
    is_del: 0,
    is_top: 0
  }
}

const signOf = (lng: number) => Math.floor(lng / 30) + 1

const persons: Person[] = [
  {
    name: '苏轼',
    sex: 1,
    date: '1037-01-08',
    time: '06:00',
    address: '中国,四川,眉山',
    lat: 30.05,
    lng: 103.83,
    accuracy: 60,
    datetime_range: '卯时，05:00至07:00',
    minute_minus: 60,
    minute_add: 60,
    brief: '豁达，幽默，屡遭贬谪而不改其乐',
    desc: '北宋文学家、书法家，字子瞻，号东坡居士。1079年因诗文入狱，史称“乌台诗案”，出狱后贬往黄州。晚年又贬惠州、儋州，1101年北归途中病逝于常州。他自称命宫在磨蝎，一生多得毁谤。',
    occupation: '做过杭州、密州、徐州、湖州等地的长官，官至礼部尚书。在杭州疏浚西湖，筑成苏堤。',
    education: '幼年由母亲程氏教读，1057年与弟弟苏辙同榜考中进士。',
    health: '喜好养生，留下不少医药笔记。岭南归来的路上染病，享年六十四岁。',
    wealth: '在黄州时俸禄微薄，开垦城东坡地自给，“东坡”之号由此而来。',
    society: '交游极广，黄庭坚、秦观、晁补之、张耒都出自他的门下。',
    marriage: '先娶王弗，王弗早逝后娶她的堂妹王闰之。',
    love: '为亡妻王弗写下《江城子》“十年生死两茫茫”。侍妾朝云随他到惠州，病逝于当地。',
    data_source: '宋人所编年谱'
  },
  {
    name: '莫扎特',
    sex: 1,
    date: '1756-01-27',
    time: '20:00',
    address: '奥地利,萨尔茨堡,萨尔茨堡',
    lat: 47.8,
    lng: 13.04,
    accuracy: 90,
    datetime_range: '',
    minute_minus: 15,
    minute_add: 15,
    brief: '神童，敏捷而多产，爱开玩笑',
    desc: '作曲家，三十五年的生命里写下六百多部作品。六岁起随父亲在欧洲各地演出，1781年离开萨尔茨堡大主教，定居维也纳。1791年12月5日去世，《安魂曲》没有写完。',
    occupation: '先任宫廷乐师，后以演出、教学和作曲为生，写有《费加罗的婚礼》《唐璜》《魔笛》等歌剧。',
    education: '没有上过学校，音乐和各门功课都由父亲利奥波德教授。',
    health: '幼年旅途中多次患重病，最后一病只有两周。',
    wealth: '收入不低，开销更大，晚年常向朋友借钱。',
    society: '1784年加入共济会，与海顿互相敬重。',
    marriage: '1782年与康斯坦策·韦伯结婚，六个孩子中两个长大成人。',
    love: '早年爱过康斯坦策的姐姐、歌唱家阿洛伊西娅。',
    data_source: '父亲的书信'
  },
  {
    name: '维多利亚女王',
    sex: 2,
    date: '1819-05-24',
    time: '04:15',
    address: '英国,英格兰,伦敦',
    lat: 51.51,
    lng: -0.19,
    accuracy: 95,
    datetime_range: '',
    minute_minus: 5,
    minute_add: 5,
    brief: '固执，重感情，责任心强',
    desc: '1837年继承英国王位，时年十八岁，在位六十三年。1876年起兼称印度女皇。1901年1月22日去世。',
    occupation: '英国女王，经历了十位首相。',
    education: '童年在肯辛顿宫由家庭教师授课，通晓德语和法语，每天写日记。',
    health: '身体强健，晚年行走不便，视力衰退。',
    wealth: '与丈夫以私产买下苏格兰的巴尔莫勒尔城堡。',
    society: '子女与欧洲多国王室通婚，被称为“欧洲的祖母”。',
    marriage: '1840年与表弟阿尔伯特亲王结婚，育有九个子女。',
    love: '亲自向阿尔伯特求婚。1861年丈夫去世后，余生都穿黑衣。',
    data_source: '公开记录'
  },
  {
    name: '梵高',
    sex: 1,
    date: '1853-03-30',
    time: '11:00',
    address: '荷兰,北布拉班特,津德尔特',
    lat: 51.47,
    lng: 4.66,
    accuracy: 95,
    datetime_range: '',
    minute_minus: 15,
    minute_add: 15,
    brief: '热烈，孤独，对画画全力以赴',
    desc: '画家，二十七岁才决定以绘画为业，十年间画了八百多幅油画。1888年住到法国南部的阿尔勒，年底精神崩溃，割伤左耳。1890年7月29日在奥维尔去世。',
    occupation: '做过画店职员、教师和矿区的传教士，最后成为画家。',
    education: '画艺大半自学，在安特卫普和巴黎短暂进过画室。',
    health: '饱受精神疾病之苦，在圣雷米的疗养院住了一年。',
    wealth: '一生靠弟弟提奥接济，生前卖出的画极少。',
    society: '与高更同住两个月后决裂。写给提奥的信有六百多封。',
    marriage: '没有结婚。',
    love: '几次求爱都被拒绝，曾与西恩同居一年多。',
    data_source: '出生登记'
  },
  {
    name: '爱因斯坦',
    sex: 1,
    date: '1879-03-14',
    time: '11:30',
    address: '德国,巴登-符腾堡,乌尔姆',
    lat: 48.4,
    lng: 9.99,
    accuracy: 95,
    datetime_range: '',
    minute_minus: 15,
    minute_add: 15,
    brief: '好奇，独立，不拘小节',
    desc: '物理学家。1905年在专利局任职时发表狭义相对论等四篇论文，1915年完成广义相对论，获1921年诺贝尔物理学奖。1933年离开德国，定居美国普林斯顿，1955年4月18日去世。',
    occupation: '专利局职员，后在苏黎世、布拉格、柏林和普林斯顿任教和研究。',
    education: '1900年毕业于苏黎世联邦理工学院，1905年获博士学位。',
    health: '死于腹主动脉瘤破裂，拒绝了最后的手术。',
    wealth: '诺贝尔奖金按离婚协议交给了前妻。',
    society: '支持和平与民权，爱拉小提琴，喜欢驾帆船。',
    marriage: '1903年与同学米列娃·马里奇结婚，1919年离婚，同年娶表姐艾尔莎。',
    love: '与米列娃的情书里常常谈论物理。',
    data_source: '出生登记'
  }
]

import type { AccountApi } from './account'
import type { ActivityApi } from './activities'
import type { AnalysisApi } from './analysis'
import type { BirthApi } from './births'
import type { BookClubApi } from './bookClubs'
import type { CalendarApi } from './calendar'
import type { CardApi } from './cards'
import type { ChartApi } from './charts'
import type { ChineseApi } from './chinese'
import type { CityLinesApi } from './cityLines'
import type { ContentApi } from './content'
import type { CourseApi } from './courses'
import type { DirectionApi } from './directions'
import type { DivinationApi } from './divination'
import type { FamousBirthApi } from './famousBirths'
import type { FinderApi } from './finder'
import type { GoodsApi } from './goods'
import type { LibraryApi } from './library'
import type { LuckApi } from './luck'
import type { MessageApi } from './messages'
import type { NatalReadingApi } from './natalReadings'
import type { OrderApi, PostAddressApi } from './orders'
import type { CashierApi, PaymentApi } from './payments'
import type { PlaceApi } from './places'
import type { ProductApi } from './products'
import type { PsychologyApi } from './psychology'
import type { ReadingApi } from './readings'
import type { ReportApi } from './reports'
import type { SelfKnowledgeApi } from './selfKnowledge'
import type { StaffApi } from './staff'
import type { SwitchApi } from './switches'
import type { UserRecordApi } from './userRecords'
import type { UserSettingsApi } from './userSettings'
import type { VedicApi } from './vedic'
import type { WellnessApi } from './wellness'

export * from './account'
export * from './activities'
export * from './analysis'
export * from './births'
export * from './bookClubs'
export * from './calendar'
export * from './cards'
export * from './charts'
export * from './chinese'
export * from './cityLines'
export * from './content'
export * from './courses'
export * from './directions'
export * from './divination'
export * from './envelope'
export * from './famousBirths'
export * from './finder'
export * from './goods'
export * from './library'
export * from './luck'
export * from './messages'
export * from './natalReadings'
export * from './orders'
export * from './paging'
export * from './payments'
export * from './places'
export * from './press'
export * from './products'
export * from './psychology'
export * from './readings'
export * from './reports'
export * from './selfKnowledge'
export * from './staff'
export * from './switches'
export * from './userRecords'
export * from './userSettings'
export * from './vedic'
export * from './wellness'

/** Every path of the server, with what is sent and what comes back. */
export type Api = AccountApi &
  ActivityApi &
  AnalysisApi &
  BirthApi &
  BookClubApi &
  CalendarApi &
  CardApi &
  CashierApi &
  ChartApi &
  ChineseApi &
  CityLinesApi &
  ContentApi &
  CourseApi &
  DirectionApi &
  DivinationApi &
  FamousBirthApi &
  FinderApi &
  GoodsApi &
  LibraryApi &
  LuckApi &
  MessageApi &
  NatalReadingApi &
  OrderApi &
  PaymentApi &
  PlaceApi &
  PostAddressApi &
  ProductApi &
  PsychologyApi &
  ReadingApi &
  ReportApi &
  SelfKnowledgeApi &
  StaffApi &
  SwitchApi &
  UserRecordApi &
  UserSettingsApi &
  VedicApi &
  WellnessApi
export type Path = keyof Api
export type Body<P extends Path> = Api[P]['body']
export type Data<P extends Path> = Api[P]['data']

import { account } from './account/account.ts'
import { approvals } from './approvals/approvals.ts'
import { areaCheckOperations } from './areaChecks/areaChecks.ts'
import { assessmentOperations } from './assessments/assessments.ts'
import { chatOperations } from './chat/chat.ts'
import { groupOperations } from './chat/groups.ts'
import { checkReportOperations } from './checkReports/checkReports.ts'
import { importantVisitorFigures } from './dashboards/importantVisitors.ts'
import { skiFieldFigures } from './dashboards/skiField.ts'
import { ticketingFigures } from './dashboards/ticketing.ts'
import { visitorFigures } from './dashboards/visitors.ts'
import { devices } from './devices/devices.ts'
import { cameraOperations } from './emergencies/cameras.ts'
import { eventOperations } from './emergencies/events.ts'
import { eventTaskOperations } from './emergencies/tasks.ts'
import { emergencyTypes } from './emergencies/types.ts'
import { planOperations } from './duty/plans.ts'
import { scheduleOperations } from './duty/schedules.ts'
import { teamOperations } from './duty/teams.ts'
import { facilityOperations } from './facilities/facilities.ts'
import { registerOperations } from './facilities/register.ts'
import { siteOperations } from './facilities/sites.ts'
import { attendanceFigures } from './figures/attendance.ts'
import { clockInFigures } from './figures/clockIns.ts'
import { emergencyFigures } from './figures/emergencies.ts'
import { exportOperations } from './figures/exports.ts'
import { freeTicketFigures } from './figures/freeTickets.ts'
import { inspectionFigures } from './figures/inspections.ts'
import { postFigures } from './figures/posts.ts'
import { repairFigures } from './figures/repairs.ts'
import { signInFigures } from './figures/signIns.ts'
import { freeTicketOperations } from './freeTickets/freeTickets.ts'
import { menuOperations } from './functions/menus.ts'
import type { Handlers } from './handlers.ts'
import { handoverOperations } from './handover/handover.ts'
import { home } from './home/home.ts'
import { workbenchCards } from './home/workbenchCards.ts'
import { leaveOperations } from './leave/leave.ts'
import { keyPersonOperations } from './keyPersons/keyPersons.ts'
import { lineMaintenanceOperations } from './lineMaintenance/lineMaintenance.ts'
import { maintenanceOperations } from './maintenance/maintenance.ts'
import { lostPropertyOperations } from './lostProperty/lostProperty.ts'
import { geocoding } from './map/geocoding.ts'
import { handOutOperations } from './materials/handOuts.ts'
import { materialOperations } from './materials/materials.ts'
import { requisitionOperations } from './materials/requisitions.ts'
import { meetingOperations } from './meetings/meetings.ts'
import { complaintOperations } from './messages/complaints.ts'
import { messages } from './messages/messages.ts'
import { news } from './news/news.ts'
import { newsStatistics } from './news/statistics.ts'
import { noticeOperations } from './notices/notices.ts'
import { patrolLineOperations } from './patrolLines/patrolLines.ts'
import { patrolOperations } from './patrols/patrols.ts'
import { patrolTaskOperations } from './patrolTasks/patrolTasks.ts'
import { callOperations } from './people/calls.ts'
import { contacts } from './people/contacts.ts'
import { feedbackOperations } from './personalCentre/feedback.ts'
import { personalCentreOperations } from './personalCentre/personalCentre.ts'
import { attendance } from './punches/attendance.ts'
import { trailHandlers } from './punches/trail.ts'
import { reClockInOperations } from './reClockIn/reClockIn.ts'
import { phraseOperations } from './rectification/phrases.ts'
import { rectificationOperations } from './rectification/rectification.ts'
import { reportOperations } from './reports/reports.ts'
import { scoreSheetOperations } from './scoreSheets/scoreSheets.ts'
import { swapOperations } from './shiftSwaps/shiftSwaps.ts'
import { searchOperations } from './search/search.ts'
import { signIn } from './signIn/signIn.ts'
import { staffMapOperations } from './staffMap/staffMap.ts'
import { finishedWorkOrderOperations } from './tickets/finishedWorkOrders.ts'
import { matterOperations } from './tickets/matters.ts'
import { ticketOperations } from './tickets/operations.ts'
import { workOrderOperations } from './tickets/handledWorkOrders.ts'
import { training } from './training/training.ts'
import { drivingOperations } from './vehicles/driving.ts'
import { fleetOperations } from './vehicles/fleet.ts'
import { routineCheckOperations } from './vehicles/routineChecks.ts'
import { visitorSearchOperations } from './visitorSearch/visitorSearch.ts'
import { zoneOperations } from './zones/zones.ts'

export const operations: Handlers = {
  ...account,
  ...contacts,
  ...approvals,
  ...areaCheckOperations,
  ...assessmentOperations,
  ...attendance,
  ...attendanceFigures,
  ...callOperations,
  ...cameraOperations,
  ...chatOperations,
  ...checkReportOperations,
  ...complaintOperations,
  ...devices,
  ...drivingOperations,
  ...emergencyTypes,
  ...eventOperations,
  ...eventTaskOperations,
  ...facilityOperations,
  ...feedbackOperations,
  ...finishedWorkOrderOperations,
  ...fleetOperations,
  ...freeTicketOperations,
  ...geocoding,
  ...groupOperations,
  ...handOutOperations,
  ...handoverOperations,
  ...home,
  ...keyPersonOperations,
  ...leaveOperations,
  ...lineMaintenanceOperations,
  ...lostPropertyOperations,
  ...maintenanceOperations,
  ...materialOperations,
  ...matterOperations,
  ...meetingOperations,
  ...menuOperations,
  ...messages,
  ...news,
  ...newsStatistics,
  ...noticeOperations,
  ...patrolLineOperations,
  ...patrolOperations,
  ...registerOperations,
  ...repairFigures,
  ...patrolTaskOperations,
  ...personalCentreOperations,
  ...phraseOperations,
  ...planOperations,
  ...reClockInOperations,
  ...rectificationOperations,
  ...reportOperations,
  ...requisitionOperations,
  ...routineCheckOperations,
  ...scheduleOperations,
  ...scoreSheetOperations,
  ...searchOperations,
  ...staffMapOperations,
  ...swapOperations,
  ...signIn,
  ...siteOperations,
  ...teamOperations,
  ...ticketOperations,
  ...trailHandlers,
  ...training,
  ...visitorSearchOperations,
  ...workOrderOperations,
  ...workbenchCards,
  ...clockInFigures,
  ...exportOperations,
  ...postFigures,
  ...signInFigures,
  ...inspectionFigures,
  ...freeTicketFigures,
  ...emergencyFigures,
  ...importantVisitorFigures,
  ...skiFieldFigures,
  ...ticketingFigures,
  ...visitorFigures,
  ...zoneOperations
}

/*
 * Merges the handlers of the separate areas into one flat table, from request path to the function
 * that answers it. Each area builds its own part and exports it; `newsStatistics`, for example,
 * brings paths such as `api/app/statistics/chapterApi/pubList`. Importing an area also runs its
 * top-level code, so loading this module sets up the areas' records and other starting state as
 * well. No request is handled here, and rights are not checked here either: that is left to the
 * handlers themselves. A new area has to be both imported and spread into the table, since the
 * import alone adds no path.
 */
import { account } from './account/account.ts'
import { approvals } from './approvals/approvals.ts'
import { areaCheckOperations } from './checks/areaChecks.ts'
import { assessmentOperations } from './checks/assessments.ts'
import { chatOperations } from './messages/chat.ts'
import { groupOperations } from './messages/groups.ts'
import { checkReportOperations } from './checks/departmentReports.ts'
import { importantVisitorFigures } from './figures/importantVisitors.ts'
import { skiFieldFigures } from './figures/skiField.ts'
import { ticketingFigures } from './figures/ticketing.ts'
import { visitorFigures } from './figures/visitors.ts'
import { devices } from './facilities/devices.ts'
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
import { freeTicketOperations } from './duty/freeTickets.ts'
import { menuOperations } from './home/menus.ts'
import type { Handlers } from './handlers.ts'
import { handoverOperations } from './duty/handover.ts'
import { home } from './home/home.ts'
import { workbenchCards } from './home/workbenchCards.ts'
import { leaveOperations } from './approvals/leave.ts'
import { keyPersonOperations } from './visitors/keyPersons.ts'
import { lineMaintenanceOperations } from './facilities/lineMaintenance.ts'
import { maintenanceOperations } from './facilities/maintenance.ts'
import { lostPropertyOperations } from './visitors/lostAndFound.ts'
import { geocoding } from './map/geocoding.ts'
import { handOutOperations } from './faults/handOuts.ts'
import { materialOperations } from './faults/materials.ts'
import { requisitionOperations } from './faults/requisitions.ts'
import { meetingOperations } from './duty/meetings.ts'
import { complaintOperations } from './messages/complaints.ts'
import { messages } from './messages/messages.ts'
import { news } from './news/news.ts'
import { newsStatistics } from './news/statistics.ts'
import { noticeOperations } from './messages/notices.ts'
import { patrolLineOperations } from './patrols/patrolLines.ts'
import { patrolOperations } from './patrols/patrols.ts'
import { patrolTaskOperations } from './patrols/patrolTasks.ts'
import { callOperations } from './people/calls.ts'
import { contacts } from './people/contacts.ts'
import { feedbackOperations } from './home/feedback.ts'
import { personalCentreOperations } from './home/personalCentre.ts'
import { attendance } from './duty/clockIn.ts'
import { trailHandlers } from './duty/trail.ts'
import { reClockInOperations } from './approvals/reClockIn.ts'
import { phraseOperations } from './checks/phrases.ts'
import { rectificationOperations } from './checks/rectification.ts'
import { reportOperations } from './duty/reports.ts'
import { scoreSheetOperations } from './checks/scoreSheets.ts'
import { swapOperations } from './approvals/shiftSwaps.ts'
import { searchOperations } from './home/search.ts'
import { signIn } from './duty/signIn.ts'
import { staffMapOperations } from './people/staffMap.ts'
import { finishedWorkOrderOperations } from './faults/finishedWorkOrders.ts'
import { matterOperations } from './faults/matters.ts'
import { ticketOperations } from './faults/ticketOperations.ts'
import { workOrderOperations } from './faults/handledWorkOrders.ts'
import { training } from './training/training.ts'
import { drivingOperations } from './vehicles/driving.ts'
import { fleetOperations } from './vehicles/fleet.ts'
import { routineCheckOperations } from './vehicles/routineChecks.ts'
import { visitorSearchOperations } from './visitors/lookedFor.ts'
import { zoneOperations } from './facilities/zones.ts'

/**
 * Paths share one namespace. If two areas define the same path, the one spread later replaces the
 * earlier without an error, so the order of these lines matters just where keys coincide: a path
 * defined in both `news` and `newsStatistics` would be answered by the latter. The spread copies
 * references to the functions once, when the module loads. A key added to an area's object
 * afterwards would not appear here, though handlers still see later changes to the records they
 * close over. The `Handlers` annotation checks the merged result, but it does not report such a
 * clash between two spreads.
 */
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

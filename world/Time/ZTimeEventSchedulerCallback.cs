/*
 * Carries the trigger stage, without the timer's id, to callbacks registered with
 * ZCfgTimerService.
 */
namespace Orvex.ZGame;

public delegate void ZTimeEventSchedulerCallback(ETimerTriggerStage stage);

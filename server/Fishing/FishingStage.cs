namespace VexorServer.Fishing;

/// <summary>What somebody by the water does, as clients number it.</summary>
enum FishingStage
{
    WaitRod, Ready, Casting, CastingWait, BiteHook, WaitHarvesting, Miss, Cancel, Hit, Control, PullUp, QteEnd, FinishShowStart, FinishShowLoop, FinishShowEnd, Leave,
}

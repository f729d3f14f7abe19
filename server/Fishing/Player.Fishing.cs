using VexorServer.Fishing;
using VexorServer.Interactions;
using Zproto;

namespace VexorServer.World;

// By the water with a rod. Each place has room for one.
public sealed partial class Player
{
    /// <summary>For so long what he told before he knew of the end still counts, ms. A connection that broke has to come back first.</summary>
    const long StillToldMs = 10_000;

    Angler? angler, lastAngler;
    long leftAt;

    /// <summary>A point of the scene; 0 for none.</summary>
    int seat;

    internal bool IsFishing => angler != null && State == EActorState.ActorStateFishing;

    /// <returns>what will bite; null for somebody who can't cast now</returns>
    internal Catch? CastLine() => IsFishing ? angler!.Cast(Scene.Now) : null;

    internal bool ReachFishingStage(FishingStage stage)
    {
        if (stage == FishingStage.Leave)
        {
            StopFishing();
            lastAngler = null;
            return true;
        }
        var teller = angler ?? (Scene.Now - leftAt < StillToldMs ? lastAngler : null);
        if (teller?.Reach(stage, Scene.Now) != true)
            return false;
        if (IsFishing)
            TellFishing();
        if (stage == FishingStage.FinishShowStart)
        {
            Give(teller.Catch!.Fish, 1);
            Count(ETargetType.TargetGetItem, goal => goal.Targets.Contains(teller.Catch.Fish));
        }
        return true;
    }

    /// <returns>false if he did not fish</returns>
    internal bool StopFishing()
    {
        if (angler == null)
            return false;
        (lastAngler, leftAt, angler) = (angler, Scene.Now, null);
        Set(EAttrType.AttrFishingData, new FishingData { Stage = (int)FishingStage.Leave });
        LeaveSeat();
        if (State == EActorState.ActorStateFishing)
            Sit(EActorState.ActorStateDefault);
        return true;
    }

    /// <summary>His client has walked to the seat.</summary>
    void Fish(PlacedHost host, int place)
    {
        if (!FishingTables.IsArea(host.TableId))
            return;
        Set(EAttrType.AttrInteractionSeat, seat = place);
        angler = new(host.TableId, Data.ItemPackage.Packages[Bag].Items.TryGetValue((long)Data.FishSetting.RodUuid, out var rod) ? rod.ConfigId : 0, Scene.Chance, IsLookingFor, Scene.Now);
        TellFishing();
        Sit(EActorState.ActorStateFishing);
    }

    bool IsLookingFor(int item) => Quests.QuestMap.Values.Any(quest => Goals(quest).Any(goal => goal.Type == ETargetType.TargetGetItem && goal.Targets.Contains(item)));

    /// <summary>Others see what he has caught, and not what he will.</summary>
    void TellFishing()
    {
        var isShown = angler!.Stage is FishingStage.FinishShowStart or FishingStage.FinishShowLoop;
        Set(EAttrType.AttrFishingData, new FishingData
        {
            RodId = angler.Rod, AreaId = angler.Area, Stage = (int)angler.Stage, IsGetFish = isShown,
            FishId = isShown ? angler.Catch!.Fish : 0, Size = isShown ? angler.Catch!.Size : 0,
        });
    }

    /// <summary>Who only stands there gives way.</summary>
    /// <returns>false if all are taken</returns>
    bool TakeSeat(int[] seats)
    {
        var free = Array.Find(seats, one => !Scene.Players.Any(other => other.seat == one));
        if (free == 0 && Scene.Players.FirstOrDefault(other => seats.Contains(other.seat) && other.angler?.IsIdle(Scene.Now) == true) is { } idle)
        {
            free = idle.seat;
            idle.Teleport(Scene.Beside(this, idle.Place));
        }
        if (free == 0)
            return false;
        Set(EAttrType.AttrInteractionSeat, seat = free);
        return true;
    }

    void LeaveSeat()
    {
        if (seat != 0)
            Set(EAttrType.AttrInteractionSeat, seat = 0);
    }
}

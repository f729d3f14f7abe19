using VexorServer.Interactions;
using Zlife;
using Zproto;

namespace VexorServer.World;

// Deals with people and things that the clients place in the scene.
public sealed partial class Player
{
    /// <summary>Metres: how far the character may have gone since its last report, and how much its body reaches farther.</summary>
    const float Reach = 2;

    /// <summary>Clocks and connections differ.</summary>
    const float Hurry = 0.25f;

    readonly Dictionary<(long Host, int Interaction), long> usedAt = [];
    Usage? usage;

    /// <summary>Objects of the scene of which the server keeps a state for this player alone; null before the first.</summary>
    ScenePersonalObject? OwnStates => Data.PersonalObj?.SceneObjData.GetValueOrDefault(Scene.Id);

    /// <summary>Begins an interaction, if the character stands where it can.</summary>
    internal EErrorCode BeginUse(long uuid, int interaction, int seat = 0)
    {
        if (usage != null)
            EndUse();
        if (!Scene.Hosts.TryGetValue(uuid, out var host) || InteractionTables.Rule(interaction) is not { ToServer: true } rule
            || !host.Offers.Contains((StateOf(host), interaction)) || host.Seats.Length > 0 && (uint)seat >= host.Seats.Length)
            return EErrorCode.ErrInternal;
        var (place, range) = host.Seats.Length > 0 ? host.Seats[seat] : (host.Place, rule.Range + host.Leash);
        var may = !IsBeyondControl && Place.DistanceTo(place) <= range + Reach && Scene.Now - usedAt.GetValueOrDefault((uuid, interaction)) >= (rule.Cooldown - Hurry) * 1000
            && (HasInsight || !rule.NeedsInsight) && (rule.IsMore || !Scene.Players.Any(other => other.usage is { } its && its.Host == host && its.Seat == seat));
        MayUse(host, ref may);
        if (!may)
            return EErrorCode.ErrInternal;
        usage = new(host, seat, rule);
        if (host.Seats.Length > 0)
            Set(EAttrType.AttrSceneInteractionInfo, new SceneInteractionInfo { ObjId = host.TableId, PosId = seat });
        Set(EAttrType.AttrInteractionUuid, uuid);
        Set(EAttrType.AttrInteractionId, interaction);
        State = EActorState.ActorStateInteraction;
        return BeginStage(0) ? EErrorCode.ErrSuccess : EErrorCode.ErrInternal;
    }

    /// <summary>The client has done an action.</summary>
    internal EErrorCode ReportAction(int stage, EInteractionAction action, bool isSuccess)
    {
        if (usage is not { } now || stage != now.Stage || !now.Done.Add(action))
            return EErrorCode.ErrInternal;
        var seconds = now.Rule.Stages[stage].Reported.Where(one => one.Action == action).Select(one => one.Seconds).FirstOrDefault(-1);
        if (seconds < 0 || !isSuccess || Scene.Now - now.StageBegunAt < (seconds - Hurry) * 1000)
        {
            EndUse();
            return isSuccess ? EErrorCode.ErrInternal : EErrorCode.ErrSuccess;
        }
        if (now.Done.Count == now.Rule.Stages[stage].Reported.Length)
            BeginStage(stage + 1);
        return EErrorCode.ErrSuccess;
    }

    internal EErrorCode EndUse()
    {
        StopFishing();
        if (usage == null)
            return EErrorCode.ErrSuccess;
        usedAt[(usage.Host.Uuid, usage.Rule.Id)] = Scene.Now;
        if (usage.Host.Seats.Length > 0)
            Set(EAttrType.AttrSceneInteractionInfo, new SceneInteractionInfo());
        usage = null;
        LeaveSeat();
        Set(EAttrType.AttrInteractionUuid, 0);
        Set(EAttrType.AttrInteractionId, 0);
        Set(EAttrType.AttrInteractionStage, 0);
        if (State == EActorState.ActorStateInteraction)
            State = EActorState.ActorStateDefault;
        return EErrorCode.ErrSuccess;
    }

    /// <summary>The client says that the character has crossed the border of a zone.</summary>
    internal void Cross(int zoneUid, bool isEnter)
    {
        if (!Scene.Zones.TryGetValue(zoneUid, out var zone) || isEnter && Place.DistanceTo(zone.Place) > zone.Reach + Reach)
            return;
        OnZone(zoneUid, isEnter);
        if (isEnter && zone.Jump != 0)
            Bounce(zone.Jump, zone.Rise);
    }

    void ShowOwnStates() => Notify(new WorldNtf.Types.SyncPersonalObject { VDatas = OwnStates ?? new() });

    /// <summary>Goes on through all stages in which the client has nothing to tell.</summary>
    /// <returns>false if there is no room</returns>
    bool BeginStage(int stage)
    {
        var now = usage!;
        for (; stage < now.Rule.Stages.Length; stage++)
        {
            foreach (var (action, numbers) in now.Rule.Stages[stage].Own)
                if (action == EInteractionAction.Pickup)
                    PickUp(now.Host, numbers);
                else if (action == EInteractionAction.RequestInteractionSeat && !TakeSeat(numbers))
                {
                    EndUse();
                    return false;
                }
            if (now.Rule.Stages[stage].Reported.Length > 0)
                break;
        }
        if (stage == now.Rule.Stages.Length)
        {
            var place = seat;
            EndUse();
            OnUsed(now.Host);
            if (now.Rule.Stages[^1].Reported.Any(one => one.Action == EInteractionAction.Fishing))
                Fish(now.Host, place);
            return true;
        }
        (now.Stage, now.StageBegunAt) = (stage, Scene.Now);
        now.Done.Clear();
        Set(EAttrType.AttrInteractionStage, stage);
        return true;
    }

    /// <summary>It is gone, for this player.</summary>
    /// <param name="items">what lay in it</param>
    void PickUp(PlacedHost host, int[] items)
    {
        const int taken = 1;
        var scenes = (Data.PersonalObj ??= new()).SceneObjData;
        if (!scenes.ContainsKey(Scene.Id))
            scenes.Add(Scene.Id, new());
        var state = scenes[Scene.Id].PersonalObjData[host.Uuid] = new() { ObjUuid = host.Uuid, StateValue = taken, LastInteractionTime = Scene.Now / 1000 };
        Notify(new WorldNtf.Types.PersonalObjectUpdate { VParam = state });
        foreach (var item in items)
        {
            Give(item, 1);
            Notify(new FoundItem { Item = item, Count = 1 });
        }
    }

    int StateOf(PlacedHost host) => OwnStates?.PersonalObjData.GetValueOrDefault(host.Uuid)?.StateValue ?? 0;

    /// <summary>Quests may be against it.</summary>
    partial void MayUse(PlacedHost host, ref bool may);

    /// <summary>The player has gone through all of an interaction.</summary>
    partial void OnUsed(PlacedHost host);
}

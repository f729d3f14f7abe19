using Orvex.ZGame;
using Orvex.ZGame.Home;
using Orvex.ZGame.Timeline;
using Orvex.ZInput;
using SimpleTimeline;

namespace Play.Tests.Company;

/// <summary>What one client shows of somebody's doings, as a text that two clients can compare.</summary>
static class Traces
{
    /// <returns>how he is, what is left of it beside him, and what stays there for both, with a line between them</returns>
    public static string Of(long uuid)
    {
        if (ZEntityMgr.Instance.GetEntity(uuid) is not { Model: { Loaded: true } model } one)
            return "away";
        var held = string.Join('+', new[] { EAttrModelType.EModelCMountFishingRod, EAttrModelType.EModelCMountFishingFish }.Select(model.GetAttr<string>));
        var all = ZEntityMgr.Instance.EntityDict.Values;
        var pieces = all.OfType<HouseItemEnt>().Select(piece => $"{piece.BaseId}:{piece.GetFarmlandState()}").Order();
        return $"{one.StateMachine.CurrentState} {one.GetRideStage()} {(model.HasParent() ? "carried" : "afoot")} queue {ZMagneticQueueMgr.Instance.GetQueueMemberCount(one.GetAttrRideMagneticQueueId())} "
            + $"hands {one.GetAttr<int>(EAttrLocalType.EMultiActionState)} tunnel {one.GetLocalAttrTunnelId()} holds {held} {(one.GetAttr<bool>(EAttrModelType.EModelRenderInvisible) ? "hidden" : "seen")}"
            + $"|mounts {all.OfType<VehicleEnt>().Count()} floats {all.Count(one => one is CollectionEnt { BaseId: 41002 or 41003 })}"
            + $"|people {all.Count(one => one is (CharEnt or PlayerEnt) and { Model.Loaded: true })} pets {all.OfType<PetEnt>().Count()} pieces {string.Join(',', pieces)} {(SimpleTimelineManager.Instance.IsPlaying ? "fireworks" : "")}";
    }

    /// <summary>What keeps the player of this client from going on.</summary>
    public static string Bonds() => string.Join(' ', [
        .. Enum.GetValues<EInputMask>().Where(mask => ZIgnoreMgr.Instance.IsInputIgnore(mask)), ZInputMapModeMgr.Instance.InputMode, CameraManager.Instance.CurrentState,
        CutsceneManager.Instance.HasCutscene ? "cutscene" : "", .. Screens.Where(screen => Scripts.Eval<bool>($"return Z.UIMgr.open.{screen} ~= nil"))]);

    static readonly string[] Screens = ["photo", "home_editor", "fishing", "talk", "reconnect", "fallen", "cutscene", "sign_in"];
}

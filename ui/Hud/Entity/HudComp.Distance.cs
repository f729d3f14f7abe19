/*
 * Decides from distances whether an entity's plate is loaded, which of its parts are switched off
 * and how opaque it is. updateLoad loads or unloads the whole, updateDistances writes switch
 * masks, and updateFade moves EHudAlpha step by step. updateVisible combines masks and opacity and
 * hands the result to title, tag, bubble, marker and part bars, so a change made by the others
 * shows only once it has run after them.
 */
using Halvor;
using Halvor.Table;
using Orvex.Hud;
using Zproto;

namespace Orvex.ZGame;

// What is shown near the player, and what the camera is too near to.
partial class HudComp
{
    /// <summary>Steps of the plate's opacity in a second.</summary>
    const float FadePace = 30 * 60;

    /// <summary>
    /// The last answers: they tell whether a switch has changed and, for monsters and fading, which
    /// limit holds next.
    /// </summary>
    bool isOutRange_, isOutTalkRange_, isOutReviveRange_, isFadingOut;

    /// <summary>Two distances, so that nothing comes and goes at the border.</summary>
    void updateLoad()
    {
        // Stays as it is while there is no player to measure from.
        var isNear = isLoad_;
        if (Model.IsPlayer)
            isNear = true;
        else if (ZEntityMgr.Instance.PlayerEnt is { } player)
        {
            var centre = HudRenderMgr.Instance.UseCameraForCenter ? CameraManager.Instance.LodCalculatePos : player.GetLocalAttrVirtualPos();
            var way = (centre - Model.Host!.GetLocalAttrVirtualPos()).SquaredLength;
            // Both sides are squares, which saves the root. At exactly the limit nothing changes:
            // what is loaded stays, and what isn't stays away.
            isNear = isLoad_ ? way <= ZGlobalMgr<Global>.Instance.HudLoadDisMaxSqr : way < ZGlobalMgr<Global>.Instance.HudLoadDisMinSqr;
        }
        if (isNear && !isLoad_)
            doLoad();
        else if (!isNear && isLoad_)
            doUnLoad();
    }

    void updateDistances()
    {
        if (ZEntityMgr.Instance.PlayerEnt is not { } player || Model.Host is not { } host)
            return;
        var global = ZGlobalMgr<Global>.Instance;
        var way = (player.GetLocalAttrVirtualPos() - host.GetLocalAttrVirtualPos()).Length;
        // Only monsters have two limits here: ShowMonsterMaxHUD for going out of range and
        // ShowMonsterMinHUD for coming back.
        var reach = Model.EntType != EEntityType.EntMonster ? HudSetting.Instance.HudDisplayMaxDistance : isOutRange_ ? global.ShowMonsterMinHUD : global.ShowMonsterMaxHUD;
        // Set stores the answer and tells whether it flipped, so the masks are written only on a
        // change.
        if (Set(ref isOutRange_, way > reach))
        {
            HudUtility.SetHudSwitchValue(Model, EAttrModelType.EHudTitleSwitchMask, EHudVisibleSource.EDistance, isOutRange_);
            HudUtility.SetHudSwitchValue(Model, EAttrModelType.EHudPartBloodMask, EHudVisibleSource.EDistance, isOutRange_);
        }
        if (Model.EntType == EEntityType.EntNpc && Set(ref isOutTalkRange_, way > global.ShowNpcHUD))
            HudUtility.SetHudSwitchValue(Model, EAttrModelType.EHudTalkSwitchMask, EHudVisibleSource.EDistance, isOutTalkRange_);
        if (Model.EntType == EEntityType.EntChar && Set(ref isOutReviveRange_, way > global.ReviveHudDistance))
            HudUtility.SetHudSwitchValue(Model, EAttrModelType.EReviveMask, EHudVisibleSource.EDistance, isOutReviveRange_);
    }

    static bool Set(ref bool value, bool next)
    {
        var isNew = value != next;
        value = next;
        return isNew;
    }

    /// <summary>The plates of villagers make way for a camera that comes close.</summary>
    void updateFade(float deltaTime)
    {
        if (Model.EntType != EEntityType.EntNpc || hudPos_ == default || HudMgr.Instance.GetHudMainCamera() is not { } camera)
            return;
        var eye = camera.Transform;
        var way = hudPos_ - eye.Position;
        // Leaves out how far the plate lies along the camera's up axis. The distance is a sum of
        // squares, with no root taken.
        float aside = Vector3.Dot(way, eye.Right), ahead = Vector3.Dot(way, eye.Forward), distance = aside * aside + ahead * ahead;
        var settings = HudSetting.Instance;
        isFadingOut = isFadingOut ? distance < settings.HudFadeInDis : distance <= settings.HudFadeOutDis;
        var alpha = Model.GetAttr<int>(EAttrModelType.EHudAlpha);
        // Rounding up gives at least one step for any time above 0, where rounding down could
        // stand still. At 0.02 s it is 36 steps, so 255 is gone after eight frames.
        var next = Math.Clamp(alpha + (int)MathF.Ceiling(FadePace * deltaTime) * (isFadingOut ? -1 : 1), 0, 255);
        if (next != alpha)
            Model.SetAttr(EAttrModelType.EHudAlpha, next);
    }

    /// <summary>What somebody hides is there, but not to be seen.</summary>
    void updateVisible()
    {
        var alpha = Model.GetAttr<int>(EAttrModelType.EHudAlpha);
        var (hiddenBy, marker) = (Model.GetAttr<int>(EAttrModelType.EHudTitleSwitchMask), HudReviveRender.Instance.GetRevive(compId_));
        // Others find by the name who waits for help.
        if (marker != null)
            hiddenBy &= ~(1 << (int)EHudVisibleSource.EDead);
        // EHudAlpha itself isn't touched, so a plate that is no longer hidden has its current
        // opacity at once.
        var plate = hiddenBy != 0 ? 0 : alpha;
        if (Title is { } title)
        {
            title.SetAlpha(plate);
            title.IsKept = IsTarget || Model.Host!.GetCampWithPlayer() == ECampRelation.Team || HudBubbleRender.Instance.GetTalk(compId_) != null;
        }
        HudCombatTagRender.Instance.GetCombatTag(compId_)?.SetAlpha(plate);
        // Takes alpha and not plate: what hides the name leaves the speech visible.
        HudBubbleRender.Instance.GetTalk(compId_)?.SetAlpha(alpha);
        marker?.SetAlpha(IsHidden(EAttrModelType.EReviveMask) ? 0 : 255);
        HudPartBloodRender.Instance.IsShowPartBlood(compId_, !IsHidden(EAttrModelType.EHudPartBloodMask));
    }

    /// <summary>The player aims at it.</summary>
    bool IsTarget => ZEntityMgr.Instance.PlayerEnt is { } player && player.GetAttrTargetId() == compId_;

    bool IsHidden(EAttrModelType mask) => Model.GetAttr<int>(mask) != 0;
}

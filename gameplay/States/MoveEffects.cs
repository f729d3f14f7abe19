using Halvor;
using Halvor.Table;
using Orvex.Define;
using Orvex.ZEffect;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Dust, splashes and wind of those who move. Most are buffs that nobody but this client knows.</summary>
static class MoveEffects
{
    static Global Global => ZGlobalMgr<Global>.Instance;

    public static void Show(ZEntity host, int buff) => ZEntityHelper.AddClientBuff(host, buff);

    /// <summary>Begins or ends what goes on for a while.</summary>
    public static void ShowWhile(ZEntity host, int buff, bool isOn)
    {
        if (isOn == ZEntityHelper.HasClientBuff(host, buff))
            return;
        if (isOn)
            ZEntityHelper.AddClientBuff(host, buff);
        else
            ZEntityHelper.DeleteClientBuff(host, buff);
    }

    /// <summary>How deep the water is in which a body stands; below 0 on dry ground.</summary>
    public static float DepthAt(ZEntity host)
    {
        var (place, head) = (host.GetAttrGoPosition(), (host.Model?.GetAttrGoNormalHeight() ?? 0) + Global.SwimRayRootUpOffsetToHead);
        return ZPhysics.TryGetWaterPointAndDepth(place + Vector3.Up * head, head + Global.SwimRayLength, out var depth, out var surface, out _, 0, true) && place.Y <= surface.Y ? depth : -1;
    }

    public static void TakeOff(ZEntity host, EJumpType type, int step)
    {
        var isPlain = type is EJumpType.EDefault or EJumpType.EFive;
        if (type is EJumpType.EReverse or EJumpType.EShimmy or EJumpType.EKickWall)
            Show(host, StringConstDefine.EFFECT_JUMP_LEG);
        else if (isPlain && step is 2 or 3 or 4)
            Show(host, step == 4 ? StringConstDefine.EFFECT_JUMP_FOOT_FIVE_5 : StringConstDefine.EFFECT_JUMP_FOOT_FIVE);
        var depth = DepthAt(host);
        if (depth >= 0 && depth >= Global.JumpInShallowWaterEffectMinDepthLimit)
            Show(host, StringConstDefine.EFFECT_JUMP_IN_WATER);
        if (host.StateMachine.CurrentState == EActorState.ActorStateFall)
            return;
        if (step == 0 && type == EJumpType.EDefault && depth < 0)
            Show(host, StringConstDefine.EFFECT_JUMP_DUST_PC);
        else if (step is >= 2 and <= 4)
            Show(host, StringConstDefine.EFFECT_JUMP_FIVE_3 + step - 2);
    }

    public static void Land(ZEntity host)
    {
        var depth = DepthAt(host);
        if (depth >= 0)
        {
            if (depth >= Global.FallToShallowWaterEffectMinDepthLimit)
                Show(host, StringConstDefine.EFFECT_JUMP_FALL_END_IN_WATER);
            return;
        }
        var isHard = host.GetLocalAttrJumpStep() > 1 || host.GetLocalAttrJumpType() is EJumpType.EReverse or EJumpType.EShimmy or EJumpType.EKickWall
            or EJumpType.EPedalWallEnd or EJumpType.EPedalWallStop or EJumpType.EPedalWallOver;
        Show(host, isHard ? StringConstDefine.EFFECT_JUMP_DUST_PC : StringConstDefine.EFFECT_JUMP_DUST);
    }

    /// <summary>Ripples round the legs.</summary>
    public static void Wade(ZEntity host)
    {
        var depth = DepthAt(host);
        var isDeep = depth >= Global.MoveInShallowWaterEffectMinDepthLimit;
        ShowWhile(host, StringConstDefine.EFFECT_MOVE_IN_WATER, depth >= 0 && isDeep);
        ShowWhile(host, StringConstDefine.EFFECT_MOVE_IN_SHALLOWWATER, depth >= 0 && !isDeep);
    }

    public static void StopWading(ZEntity host)
    {
        ShowWhile(host, StringConstDefine.EFFECT_MOVE_IN_WATER, false);
        ShowWhile(host, StringConstDefine.EFFECT_MOVE_IN_SHALLOWWATER, false);
    }

    public static void Dash(ZEntity host, bool isBack)
    {
        var context = EffectContext.Rent(StringConstDefine.EFFECT_RUSH_DUST, EEffectType.Normal, EShowInfoType.EAttack);
        (context.Position, context.Rotation) = (host.GetAttrGoPosition(), host.GetAttrGoRotation() * Quaternion.Euler(0, isBack ? 180 : 0, 0));
        ZEffectManager.Instance.AddEffect(host, context);
    }
}

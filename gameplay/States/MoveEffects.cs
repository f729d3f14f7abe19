/*
 * Starts and stops the effects of jumps, landings, wading, dashes and dodges. Show and ShowWhile
 * work through client buffs on the entity, while PlayAt sets an effect at a given place and
 * rotation. TakeOff, Land and Wade ask DepthAt first, because water and dry ground call for
 * different effects. Nothing is stored here: whether a lasting effect is on is read from the
 * entity's buffs.
 */
using Halvor;
using Halvor.Table;
using Orvex.Define;
using Orvex.ZEffect;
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
        // Lets callers ask in every frame: a buff is added or deleted only when wish and state
        // differ.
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
        // The ray starts at head height above the feet and is longer by SwimRayLength, so it
        // reaches that far below them. Water lower than the feet, as under a bridge, is found but
        // still counts as dry ground.
        return ZPhysics.TryGetWaterPointAndDepth(place + Vector3.Up * head, head + Global.SwimRayLength, out var depth, out var surface, out _, 0, true) && place.Y <= surface.Y ? depth : -1;
    }

    /// <returns>what the feet show while they rise; 0 for nothing</returns>
    public static int TakeOff(ZEntity host, EJumpType type, int step)
    {
        var feet = type switch
        {
            EJumpType.EReverse or EJumpType.EShimmy or EJumpType.EKickWall => StringConstDefine.EFFECT_JUMP_LEG,
            EJumpType.EDefault or EJumpType.EFive when step is 2 or 3 => StringConstDefine.EFFECT_JUMP_FOOT_FIVE,
            EJumpType.EDefault or EJumpType.EFive when step == 4 => StringConstDefine.EFFECT_JUMP_FOOT_FIVE_5,
            _ => 0,
        };
        Show(host, feet);
        var depth = DepthAt(host);
        // The test against 0 keeps dry ground, which is -1, out whatever the limit is set to.
        if (depth >= 0 && depth >= Global.JumpInShallowWaterEffectMinDepthLimit)
            Show(host, StringConstDefine.EFFECT_JUMP_IN_WATER);
        // A jump that is already falling gets no dust, step effect or wall mark.
        if (host.StateMachine.CurrentState == EActorState.ActorStateFall)
            return feet;
        // Steps 2 to 4 count up from EFFECT_JUMP_FIVE_3, step 3 giving that id + 1, so the three
        // ids must stay consecutive.
        if (step == 0 && type == EJumpType.EDefault && depth < 0)
            Show(host, StringConstDefine.EFFECT_JUMP_DUST_PC);
        else if (step is >= 2 and <= 4)
            Show(host, StringConstDefine.EFFECT_JUMP_FIVE_3 + step - 2);
        // Only the player's own character knows where its foot met the wall.
        if (type == EJumpType.EKickWall && host.IsPlayer)
            PlayAt(host, StringConstDefine.EFFECT_JUMP_TIEHUA_2, host.GetLocalAttrJumpKickWallPos(), host.GetLocalAttrJumpKickWallNormal());
        else if (type is EJumpType.EKickWall or EJumpType.EShimmy)
            PlayAt(host, type == EJumpType.EShimmy ? StringConstDefine.EFFECT_JUMP_TIEHUA : StringConstDefine.EFFECT_JUMP_TIEHUA_2, host.GetAttrGoPosition(), host.GetAttrGoRotation());
        return feet;
    }

    public static void Land(ZEntity host)
    {
        var depth = DepthAt(host);
        // Water rules out dust even where it is too shallow for a splash.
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
        // At most one of the two is on. With a limit of 0.5, a depth of 0.7 shows the first and
        // 0.3 the second; at -1 both go off.
        ShowWhile(host, StringConstDefine.EFFECT_MOVE_IN_WATER, depth >= 0 && isDeep);
        ShowWhile(host, StringConstDefine.EFFECT_MOVE_IN_SHALLOWWATER, depth >= 0 && !isDeep);
    }

    public static void StopWading(ZEntity host)
    {
        ShowWhile(host, StringConstDefine.EFFECT_MOVE_IN_WATER, false);
        ShowWhile(host, StringConstDefine.EFFECT_MOVE_IN_SHALLOWWATER, false);
    }

    /// <summary>
    /// The dust is turned by half a circle for a dash backward, since the body keeps its facing.
    /// </summary>
    public static void Dash(ZEntity host, bool isBack) =>
        PlayAt(host, StringConstDefine.EFFECT_RUSH_DUST, host.GetAttrGoPosition(), host.GetAttrGoRotation() * Quaternion.Euler(0, isBack ? 180 : 0, 0));

    /// <summary>In battle each profession has its own, one for each direction.</summary>
    public static void Dodge(ZEntity host)
    {
        var direction = host.GetAttr<int>(EAttrLocalType.ERushDirection);
        // As uint a negative direction becomes huge, -1 turning into 4294967295, so one comparison
        // guards both ends of the array.
        if (ProfessionTableBase.Rows.TryGetValue(host.GetAttr<int>(EAttrType.AttrProfessionId, true), out var profession, false)
            && (uint)direction < (uint)profession.DodgeClientBuff.Length)
            Show(host, profession.DodgeClientBuff[direction]);
    }

    static void PlayAt(ZEntity host, string effect, Vector3 position, Quaternion rotation)
    {
        // The rented context has to be filled before it is handed to the manager.
        var context = EffectContext.Rent(effect, EEffectType.Normal, EShowInfoType.EAttack);
        (context.Position, context.Rotation) = (position, rotation);
        ZEffectManager.Instance.AddEffect(host, context);
    }
}

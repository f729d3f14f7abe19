/*
 * Draws anybody who flies through a tunnel, from the stage, point index and t held in the
 * attributes of Host. Update first borrows the path, which may take several frames if the tunnel's
 * number is late, then works out speed, movement, effects and animation. UnInit takes back all
 * that was shown and returns the path. Rings and speed buffs are handled for the player alone.
 */
using DAraz;
using Orvex.Define;
using Orvex.ZAnim;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Shows who flies through a tunnel of wind, and for the player its rings.</summary>
public sealed class ZStateTunnelFlyComp : ZStateComponent
{
    /// <summary>
    /// The number under which the path was borrowed. UnInit returns it by this, not by the
    /// attribute, which may have changed by then.
    /// </summary>
    int tunnelId_;
    ZTranslateWayItem? tunnel_;

    /// <summary>No client tells others how fast somebody flies, so they gather speed here.</summary>
    float speed_;

    Vector2 lean_;

    /// <summary>What the present speed shows; 0 for nothing.</summary>
    int speedBuff_;

    /// <summary>Where the last point of the path was passed.</summary>
    (int Index, float T) last_;

    /// <summary>
    /// Set when the lookup fails, so that it is neither repeated nor logged in each frame. UnInit
    /// clears it.
    /// </summary>
    bool isMissing_;

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        Host.Model?.WindComp?.UpdateWindShow(EActorState.ActorStateAll);
    }

    public override void Update(float deltaTime)
    {
        if (tunnel_ == null && !FindTunnel())
            return;
        var (stage, index, t) = (Host.GetLocalAttrTunnelMoveStage(), Host.GetLocalAttrTunnelPointIndex(), Host.GetLocalAttrTunnelPointT());
        speed_ = SpeedIn(stage, index, deltaTime);
        // Heads from where the body is drawn to where the entity is.
        Context.SetSpeedMove(speed_, Host.GetLocalAttrVirtualPos() - Host.GetAttrGoPosition(), 0, IsPredicted)
            .SetSimpleRotate(Host.GetLocalAttrVirtualRot(), IsPredicted);
        if (Host.IsPlayer)
        {
            ZWindTunnelMgr.Instance.UpdateRingEffect(tunnelId_, index, t);
            ShowSpeed(getFlyGradient(speed_));
        }
        MoveEffects.ShowWhile(Host, StringConstDefine.EFFECT_TUNNELFLY_MOVE, stage == ETunnelMoveStage.EFly);
        // Rings are checked only when a new point is reached, over the whole stretch since last_.
        // A ring in the middle of a stretch thus takes effect at the next point, and several in
        // one stretch show one effect. last_ begins at (0, 0), which covers the first stretch.
        if (stage == ETunnelMoveStage.EFly && index != last_.Index)
        {
            if (ZWindTunnelMgr.Instance.CheckCrossedRingPoint(tunnelId_, last_.Index, last_.T, index, t) && Global.WindTunnelCrossRingBuffId is not 0 and var crossing)
                MoveEffects.Show(Host, crossing);
            last_ = (index, t);
        }
        playAnim(stage, deltaTime);
    }

    public override void UnInit(EActorState toState)
    {
        MoveEffects.ShowWhile(Host, StringConstDefine.EFFECT_TUNNELFLY_MOVE, false);
        // Also sets speedBuff_ back to 0, which is why the reset below leaves it out.
        ShowSpeed(0);
        if (tunnel_ != null)
        {
            // The rings are hidden while the loan still holds; returning the path may drop them.
            if (Host.IsPlayer)
                ZWindTunnelMgr.Instance.RemoveRingEffects(tunnelId_);
            ZWindTunnelMgr.Instance.ReturnTunnelWay(tunnelId_);
        }
        (tunnelId_, tunnel_, speed_, lean_, last_, isMissing_) = (0, null, 0, default, default, false);
        Host.Model?.WindComp?.UpdateWindShow(toState);
        base.UnInit(toState);
    }

    /// <summary>The number of the tunnel may come after the state.</summary>
    bool FindTunnel()
    {
        // 0 means that the number has not come yet, so the next frame asks again.
        if (isMissing_ || Host.GetLocalAttrTunnelId() is not (not 0 and var id))
            return false;
        if (ZWindTunnelMgr.Instance.TryGetTunnelWay(id, out tunnel_))
            tunnelId_ = id;
        else
        {
            isMissing_ = true;
            ZDebug.LogError("[ZStateTunnelFlyComp] can not find tunnel, id={0}", id);
        }
        return tunnel_ != null;
    }

    float SpeedIn(ETunnelMoveStage stage, int index, float deltaTime)
    {
        // The player's speed is read afresh from what CtrlTunnelFlyComp has set. For others the
        // last result is carried on, so their flight starts from the running speed of the
        // approach.
        var speed = Host.IsPlayer ? Host.GetLocalAttrTunnelFlySpeed() : speed_;
        return stage switch
        {
            ETunnelMoveStage.EEnter => ZMoveDataMgr.GetRunSpeed(Host),
            ETunnelMoveStage.EFly when tunnel_!.GetPathPoint(index) is { } point => Mathf.MoveTowards(speed, point.MoveSpeed, point.Acceleration * deltaTime),
            ETunnelMoveStage.EExit => Mathf.MoveTowards(speed, 0, Global.WindTunnelDepartureAttenuationSpeed * deltaTime),
            _ => speed,
        };
    }

    void ShowSpeed(int buff)
    {
        // Called each frame, so an unchanged buff is left alone instead of being removed and added
        // again.
        if (buff == speedBuff_)
            return;
        if (speedBuff_ != 0)
            ZEntityHelper.DeleteClientBuff(Host, speedBuff_);
        if (buff != 0)
            ZEntityHelper.AddClientBuff(Host, buff);
        speedBuff_ = buff;
    }

    /// <summary>The last one whose speed is reached.</summary>
    static int getFlyGradient(float speed)
    {
        var (buff, steps) = (0, Global.WindTunnelGradientShow);
        // The steps must be sorted by rising speed, since the first one not reached ends the
        // search. With steps at 5, 10 and 20, a speed of 12 gives the buff of the second, and a
        // speed of 3 gives 0.
        for (var i = 0; i < steps.Length && speed >= steps[i][0]; i++)
            buff = steps[i][1];
        return buff;
    }

    void playAnim(ETunnelMoveStage stage, float deltaTime)
    {
        if (stage != ETunnelMoveStage.EFly)
        {
            Play(stage == ETunnelMoveStage.EEnter ? EAnimBase.ETunnelEnter : EAnimBase.ETunnelExit);
            return;
        }
        var down = Host.GetLocalAttrVirtualRot().EulerAngles.X;
        // Turns an angle of 0 to 360 into a signed one, positive when climbing: 350 becomes 10,
        // and 20 becomes -20.
        lean_ = GlideLean.Next(Host, down > 180 ? 360 - down : -down, lean_, deltaTime);
        Play(EAnimBase.ETunnelFly, lean_);
        Host.SetModelAttrAnimWindParam(lean_);
    }
}

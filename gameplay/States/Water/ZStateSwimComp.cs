/*
 * Moves and turns a swimmer by the stage that the host holds. Update notes the drawn rotation and
 * asks for the move. Once that is done, OnMoveComplete compares the new rotation with the noted
 * one to get the lean of the animation, and ShowWater brings the effects. The lean is right only
 * if Update has noted the rotation before the body turns.
 */
using Orvex.Define;
using Orvex.ZAnim;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Swims where the body faces.</summary>
public sealed class ZStateSwimComp : ZStateComponent
{
    /// <summary>
    /// A turn of 45 degrees within one move gives a lean of 0.5.
    /// </summary>
    const float FullTurn = 90;

    Quaternion lastRotation_ = Quaternion.Identity;
    ESwimStage lastStage_;

    ESwimStage Stage => (ESwimStage)Host.GetAttr<int>(EAttrLocalType.ESwimStage);

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        // Idle counts as the stage before, so whoever enters by diving gets the diving effect at
        // once.
        lastStage_ = ESwimStage.EIdle;
        ShowWater();
    }

    public override void UnInit(EActorState toState)
    {
        base.UnInit(toState);
        MoveEffects.ShowWhile(Host, StringConstDefine.EFFECT_SWIM_SWIMMING, false);
    }

    public override void Update(float deltaTime)
    {
        lastRotation_ = Host.GetAttrGoRotation();
        var stage = Stage;
        var (speed, turning) = stage switch
        {
            ESwimStage.ESwimming => (Global.SwimSpeed, Global.SwimRotateSpeed),
            ESwimStage.ESprint => (Global.SwimSprintSpeed, Global.SwimSprintRotateSpeed),
            _ => (0f, Global.TurnVelocity),
        };
        var option = stage is ESwimStage.EIdle or ESwimStage.ESwimming or ESwimStage.ESprint or ESwimStage.EDrowning ? EMoveOption.ECheckWater : 0;
        // The course is the facing before this turn, so a turn changes the course only in the next
        // Update.
        Context.SetSpeedMove(speed, lastRotation_ * Vector3.Forward, option, IsPredicted)
            .SetAngleSpeedRotate(Host.GetLocalAttrVirtualRot(), turning, IsPredicted);
    }

    protected override void OnMoveComplete()
    {
        var (animation, leans) = Stage switch
        {
            ESwimStage.EDive => (EAnimBase.ESwimDive, false),
            ESwimStage.EFallInto => (EAnimBase.ESwimFallInto, false),
            ESwimStage.ESwimming => (EAnimBase.ESwim, true),
            ESwimStage.ESprint => (EAnimBase.ESwimSprint, true),
            ESwimStage.EAshore => (EAnimBase.ETopBraceUp, false),
            ESwimStage.EDrowning => (EAnimBase.ESwimDrowning, false),
            _ => (EAnimBase.ESwimIdle, true),
        };
        Play(animation, new(leans ? AngleAbout(lastRotation_, Host.GetAttrGoRotation()) / FullTurn : 0, 0));
        ShowWater();
    }

    void ShowWater()
    {
        var stage = Stage;
        MoveEffects.ShowWhile(Host, StringConstDefine.EFFECT_SWIM_SWIMMING, stage is ESwimStage.EIdle or ESwimStage.ESwimming or ESwimStage.ESprint);
        // Diving and drowning effects are started only when the stage changes, not after each
        // move. The "or" belongs to the pattern, so the test for a change covers both stages.
        if (stage != lastStage_ && stage is ESwimStage.EDive or ESwimStage.EFallInto)
            MoveEffects.ShowWhile(Host, StringConstDefine.EFFECT_SWIM_DIVING, true);
        else if (stage != lastStage_ && stage == ESwimStage.EDrowning)
            MoveEffects.ShowWhile(Host, StringConstDefine.EFFECT_SWIM_DROWNING, true);
        // Set last, as the tests above compare with the stage before.
        lastStage_ = stage;
    }
}

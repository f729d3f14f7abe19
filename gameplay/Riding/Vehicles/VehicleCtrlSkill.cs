/*
 * Runs a vehicle's skill through CtrlSkillComp. It ends when that component stops or, in the after
 * stage, as soon as the player gives a direction. Walk mode is off between entry and exit, so the
 * two have to come in pairs.
 */
using Halvor;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Uses a skill of its own, which the one who steers sets off.</summary>
public sealed class VehicleCtrlSkill : VehicleCtrlBase
{
    CtrlSkillComp Skill => Host.GetComponent<CtrlSkillComp>()!;

    /// <summary>
    /// A skill without a row fails. Off firm ground it needs CanPlayInSky or a SkySkillId above 0,
    /// and one skill may follow another once that is in its after stage.
    /// </summary>
    public override ECheckEnterResult CanEnterFrom(EActorState fromState, int skillId) =>
        SkillTableBase.Rows.TryGetValue(skillId, out var row, false) && (IsStanding || row.CanPlayInSky || row.SkySkillId > 0)
            && (fromState is EActorState.ActorStateDefault or EActorState.ActorStateFall || fromState == EActorState.ActorStateSkill && IsAfterSkill)
            ? ECheckEnterResult.ESuccess : ECheckEnterResult.EFailed;

    public override bool CheckExit(float deltaTime) => Skill.SkillStopRun || IsAfterSkill && PlayerInputController.Instance.InputDir != Vector2.Zero;

    public override EActorState GetNextState() => IsStanding ? EActorState.ActorStateDefault : EActorState.ActorStateFall;

    public override void OnEnter(EActorState fromState)
    {
        CharCtrl.IsInWalkMode = false;
        Skill.Init(fromState);
    }

    public override void OnExit(EActorState toState)
    {
        CharCtrl.IsInWalkMode = true;
        Skill.UnInit(toState);
    }
}

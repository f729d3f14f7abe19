/*
 * Watches a model's state and animation and turns the changes into PlayAudio and StopAudio events
 * on its host. LateUpdate compares both with what it remembered from the call before;
 * OnStateChange and OnAnimationChange choose the sounds for a change, and the beats of the clip
 * give steps and strokes. One-shot sounds go through Play, which drops those too far from the
 * listener. The wind of a glide is the one loop, and its id is kept so that StopWind can end it.
 */
using DAraz.Interface;
using Orvex.ZAdare;
using Orvex.ZAnim;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Lets people be heard as they move: by the states that they come into, and by the feet and arms of the clip that plays.</summary>
public sealed class BodySoundComp : ZModelComp, ILateUpdate
{
    const float Reach = 25;
    const int GlideFade = 500;

    static readonly string[] steps = ["Player_Step_1", "Player_Step_2", "Player_Step_3", "Player_Step_4", "Player_Step_5"];
    static readonly string[] landings = ["Player_Land_1", "Player_Land_2", "Player_Land_3"];

    EActorState state;
    EAnimBase animation;
    /// <summary>
    /// The turn taken runs from 0 to 14 and is shared by both lists. Since 15 is a multiple of 5
    /// and of 3, the wrap from 14 to 0 leads from the last sound to the first; a list of seven
    /// would give index 0 twice there.
    /// </summary>
    int beats, taken;
    /// <summary>
    /// The id of the running loop; 0 while there is none.
    /// </summary>
    ulong wind;

    public override EModelLod CullLod => EModelLod.ECulling;
    public override EModelLodCheckType LodType => EModelLodCheckType.EBody;

    /// <summary>
    /// Takes the present state as known, so that a body does not sound for a state it was in before
    /// it was loaded.
    /// </summary>
    protected override void OnLoaded() => state = Model.Host?.StateMachine?.CurrentState ?? default;

    protected override void OnUnload() => StopWind();

    public void LateUpdate(float deltaTime)
    {
        if (Model.Host is not { StateMachine: { } machine } host)
            return;
        // Must come before the animation is looked at, because OnAnimationChange reads the new
        // state.
        if (machine.CurrentState is var current && current != state)
        {
            OnStateChange(state, current);
            state = current;
        }
        if (Model.AnimComp?.Controller is not { } body)
            return;
        var playing = body.ControllerState.baseStateEnum;
        // A new clip may make the beat count jump, which is no step, so the frame of the change is
        // left out.
        var isNew = playing != animation;
        if (isNew)
            OnAnimationChange(animation, playing);
        animation = playing;

        // Both feet come down in each round of a step, at its start and in its middle. Arms strike once.
        var isSwimming = state == EActorState.ActorStateSwim;
        // Counts half rounds on foot and whole rounds in water: 1.4 gives 2 and 1.6 gives 3, so a
        // foot falls between them, while a swimmer has 1 for both.
        var now = (int)(body.NormalizedTime * (isSwimming ? 1 : 2));
        if (now != beats && !isNew && body.IsStepping)
            Play(isSwimming ? "Player_Swim" : Next(steps));
        // Kept up even when nothing played, or an old count would cause a false step later.
        beats = now;
    }

    void OnStateChange(EActorState from, EActorState to)
    {
        var isFromAir = from is EActorState.ActorStateJump or EActorState.ActorStateFall or EActorState.ActorStateFlow or EActorState.ActorStateGlide;
        // Leaving a glide ends the wind whatever comes next, so this stands apart from the switch
        // on the new state.
        if (from == EActorState.ActorStateGlide)
        {
            StopWind();
            Play("Player_GliderClose");
        }
        switch (to)
        {
            case EActorState.ActorStateDefault when isFromAir:
                Play(Next(landings));
                break;
            case EActorState.ActorStateSwim:
                Play(isFromAir ? "Player_Splash" : "Player_Swim");
                break;
            case EActorState.ActorStateGlide:
                Play("Player_GliderOpen");
                StartWind();
                break;
            case EActorState.ActorStateRush:
                Play("Player_Dash");
                break;
            case EActorState.ActorStateDead:
                Play("Player_Death");
                break;
        }
    }

    void OnAnimationChange(EAnimBase from, EAnimBase to)
    {
        // Two ranges and one single value; the ranges rest on the order in which EAnimBase
        // declares its members.
        if (to is >= EAnimBase.EJump and <= EAnimBase.EJump5th or >= EAnimBase.EBattleJump and <= EAnimBase.EBattleJump5th or EAnimBase.EJumpDash)
            Play("Player_Jump");
        else if (from == EAnimBase.ESwimDive && state == EActorState.ActorStateSwim)
            Play("Player_Surface");
    }

    /// <summary>Only the player hears the wind round his own ears.</summary>
    void StartWind()
    {
        if (!Model.IsPlayer)
            return;
        var data = AudioEventData.Get("Player_Glide", true);
        wind = data.Uuid;
        Model.Host?.FireEvent(EEventLocalType.PlayAudio, data);
    }

    void StopWind()
    {
        if (wind != 0)
            Model.Host?.FireEvent(EEventLocalType.StopAudio, wind, GlideFade);
        wind = 0;
    }

    void Play(string sound)
    {
        // Compares squares, 25 * 25 = 625, which spares the root; a body at exactly 25 is not
        // heard.
        if (((Model.ModelGoComp?.Position ?? default) - ZAdareMgr.Instance.listenerHost.Transform.Position).SquaredLength < Reach * Reach)
            Model.Host?.FireEvent(EEventLocalType.PlayAudio, AudioEventData.Get(sound, false));
    }

    /// <summary>All take turns, so that none is heard twice in a row.</summary>
    string Next(string[] sounds) => sounds[(taken = (taken + 1) % 15) % sounds.Length];
}

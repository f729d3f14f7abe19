/*
 * Plays the controller's named states on the layers of the animator's own graph. Play and
 * CrossFade both go through Start, which finds the NamedClip, gets or makes its ClipPlayState,
 * copies the layer's settings and starts it. The states are kept in a dictionary by NamedClip
 * until the controller is set again.
 */
using VeltEngine.Files;
using VeltEngine.Playback;

namespace VeltEngine;

public sealed partial class Animator
{
    readonly PlayGraph states = new();
    readonly Dictionary<NamedClip, ClipPlayState> played = [];
    [SerializeField] AnimatorController? controller_;

    public AnimatorController? Controller
    {
        get => controller_;
        set
        {
            controller_ = value;
            // An AnimatorOverrides shares the NamedClip keys of its source, so without the clear
            // Start would reuse states made under the old controller.
            foreach (var state in played.Values)
                state.AttachTo(null);
            played.Clear();
        }
    }

    /// <summary>The number that a state's name goes by.</summary>
    public static int HashOf(string state) => (int)NameHash.Of(state);

    public bool HasState(int layer, int nameHash) => StatesOf(layer).Exists(state => HashOf(state.Name) == nameHash);

    /// <summary>Plays a state at once. Names that the controller lacks change nothing.</summary>
    /// <param name="layer">-1: the first layer that has the state.</param>
    /// <param name="normalizedTime">Where it begins; left out, a state that plays already goes on, another begins at 0.</param>
    public void Play(string state, int layer = -1, float normalizedTime = float.NegativeInfinity) => Start(state, layer, normalizedTime, 0);

    public void CrossFade(string state, float fade, int layer = -1) => Start(state, layer, float.NegativeInfinity, fade);

    public void StopPlayback() => states.Stop();

    public StateInfo GetCurrentState(int layer)
    {
        if (states.FindLayer(layer)?.Current is not { Key: NamedClip named } state)
            return default;
        // A length of 3 at state speed 0.5 and animator speed 3 lasts 3 / 1.5 = 2 seconds.
        // Backwards counts the same; at speed 0 the plain length avoids a division by zero.
        var speed = MathF.Abs(state.Speed * speed_);
        return new StateInfo(named.Name, speed > 0 ? state.Length / speed : state.Length, state.NormalizedTime);
    }

    /// <summary>
    /// As uint, -1 becomes 4294967295, so one comparison refuses negative and too large layers
    /// alike.
    /// </summary>
    List<NamedClip> StatesOf(int layer) => controller_ && (uint)layer < (uint)controller_!.Layers.Count ? controller_.Layers[layer].States : none;
    static readonly List<NamedClip> none = [];

    void Start(string name, int layer, float normalizedTime, float fade)
    {
        if (layer < 0)
            layer = controller_ ? controller_!.Layers.FindIndex(l => l.States.Exists(s => s.Name == name)) : -1;
        if (StatesOf(layer).Find(s => s.Name == name) is not { } named || controller_!.ClipOf(named) is not { } clip)
            return;
        if (!played.TryGetValue(named, out var state))
            played[named] = state = new ClipPlayState { Key = named, Speed = named.Speed };
        // Asked anew at each start, since an override may have changed the clip; Speed is read
        // only when the state is made.
        state.Clip = clip;
        var (data, on) = (controller_.Layers[layer], states.LayerAt(layer));
        (on.TargetWeight, on.IsAdditive, on.Mask) = (data.Weight, data.IsAdditive, data.Mask);
        // Negative infinity stands for a time left out: the current state then goes on, another
        // begins at 0.
        if (normalizedTime > float.NegativeInfinity)
            state.NormalizedTime = normalizedTime;
        else if (!ReferenceEquals(on.Current, state))
            state.Time = 0;
        on.Play(state, fade);
    }
}

/*
 * Gives a transform random angles on chosen axes whenever its clip is enabled. The asset holds the
 * settings and creates the behaviour with the transform already resolved; OnEnable then does all
 * the turning in one go.
 */
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Timeline;

namespace TimelineExtend;

/// <summary>Turns a part to another side each time that it begins.</summary>
public sealed class RandomRotationAsset : PlayableAsset
{
    public bool[] enableChannels = new bool[3];
    public short randomMin, randomMax;
    public ExposedReference<Transform> transformDataBind;

    public override Playable CreatePlayable(PlayableGraph g, Scenode owner) =>
        ScriptPlayable.Create(g, new RandomRotationBehaviour { asset = this, transform = transformDataBind.Resolve(g.Resolver) });
}

public sealed class RandomRotationBehaviour : BasePlayableBehaviour
{
    public RandomRotationAsset? asset;
    public Transform? transform;

    protected override void OnEnable()
    {
        if (asset is not { } settings || !transform)
            return;
        var angles = transform!.LocalEulerAngles;
        transform.LocalEulerAngles = new(Turn(0, angles.X), Turn(1, angles.Y), Turn(2, angles.Z));

        // The upper limit is left out: 0 and 90 give whole degrees from 0 to 89. An axis keeps its
        // own angle if its flag is off or missing, or the range is empty.
        float Turn(int axis, float own) => axis < settings.enableChannels.Length && settings.enableChannels[axis] && settings.randomMax > settings.randomMin
            ? Random.Shared.Next(settings.randomMin, settings.randomMax) : own;
    }
}

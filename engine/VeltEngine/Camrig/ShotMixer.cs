using VeltEngine.Timeline;

namespace VeltEngine.Camrig;

/// <summary>Hands the shots that run to the brain. Where a shot fades and no other runs, what lies below shows through.</summary>
sealed class ShotMixer : PlayableBehaviour
{
    const int None = -1;

    CamrigBrain? brain;
    CamrigCameraBase? from, to;
    int id = None;

    public override void ProcessFrame(Playable p, FrameInfo f, object? playerData)
    {
        if (brain != playerData as CamrigBrain)
            Leave();
        brain = playerData as CamrigBrain;
        if (!brain)
            return;
        var (before, last, weight) = ((CamrigCameraBase?)null, (CamrigCameraBase?)null, 0f);
        for (var i = 0; i < p.InputCount; i++)
            if (p.InputWeight(i) > 0 && p.Input(i).Behaviour<ShotBehaviour>()?.Camera is { } camera && camera)
                (before, last, weight) = (last, camera, p.InputWeight(i));
        if (last is null)
        {
            Leave();
            return;
        }
        Begin(before, f);
        Begin(last, f);
        (from, to) = (before, last);
        id = brain!.SetOverride(id, before, last, weight);
    }

    public override void OnBehaviourPause(Playable p, FrameInfo f) => Leave();

    /// <summary>What was not seen a moment ago has nothing to move on from.</summary>
    void Begin(CamrigCameraBase? camera, in FrameInfo f)
    {
        if (camera is not null && (f.SeekOccurred || camera != from && camera != to))
            camera.Restart();
    }

    void Leave()
    {
        if (id != None && brain)
            brain!.ReleaseOverride(id);
        (from, to, id) = (null, null, None);
    }
}

/*
 * Shows full-screen pictures by telling the UI about them. Each frame the mixer hands every input
 * that has an address to Show, which opens, updates or drops it by its weight. Opening goes out as
 * a Lua event, later changes go straight to ZUiTimelineDisplay, and a single close event follows
 * once the active list is empty or the graph stops.
 */
using Magic;
using Orvex;
using Orvex.ZUi;
using VeltEngine.Timeline;

namespace Cutscene;

// Clips that lay pictures over the whole screen.

public sealed class CutsceneImageTrack : TrackAssetEx<CutsceneImageMixer, CutsceneImageBehaviour>;

public sealed class CutsceneImage : PlayableAssetEx<CutsceneImageBehaviour>
{
    public override ClipCaps Caps => ClipCaps.Blending;
}

[Serializable]
public sealed class CutsceneImageBehaviour : PlayableBehaviourEx
{
    public EImageType ImageType;
    public string? ImageAddress;
    public float Size = 1;
    public Vector2 Pivot = new(0.5f, 0.5f);

    /// <summary>How much of it is seen now.</summary>
    [NonSerialized] public float Weight;

    CutsceneImageData? data;

    /// <summary>
    /// The settings are copied at first use and the same object is handed out again until the
    /// playable is created anew; between those times just Weight is refreshed.
    /// </summary>
    internal CutsceneImageData Now
    {
        get
        {
            data ??= new() { ImageType = ImageType, ImageAddress = ImageAddress, Size = Size, Pivot = Pivot };
            data.Weight = Weight;
            return data;
        }
    }

    protected override void OnPlayableCreateCallback(Playable p) => data = null;
}

/// <summary>What scripts hear of a picture.</summary>
public sealed class CutsceneImageData
{
    public EImageType ImageType;
    public string? ImageAddress;
    public float Size;
    public Vector2 Pivot;
    public float Weight;
}

/// <summary>Opens each picture when it gains weight, tells of every change, and closes them all with the last.</summary>
[Serializable]
public sealed class CutsceneImageMixer : PlayableBehaviourEx
{
    List<CutsceneImageBehaviour> activeImageList_ = [];
    bool isOpened_;

    protected override void OnPlayableCreateCallback(Playable p) => (activeImageList_, isOpened_) = ([], false);

    protected override void OnGraphStartCallback(Playable p)
    {
        // Show compares with the weight of the frame before, so what an earlier run left there
        // must go.
        for (var i = 0; i < p.InputCount; i++)
            if (p.Input(i).Behaviour<CutsceneImageBehaviour>() is { } image)
                image.Weight = 0;
    }

    protected override void ProcessFrameCallback(Playable p, FrameInfo f, object? playerData)
    {
        for (var i = 0; i < p.InputCount; i++)
            if (p.Input(i).Behaviour<CutsceneImageBehaviour>() is { ImageAddress.Length: > 0 } image)
                Show(image, p.InputWeight(i));
        // Asked after the whole loop, so a picture that leaves in the frame in which another comes
        // does not close the screen.
        if (activeImageList_.Count == 0)
            Close();
    }

    protected override void OnGraphStopCallback(Playable p)
    {
        activeImageList_.Clear();
        Close();
    }

    void Show(CutsceneImageBehaviour image, float weight)
    {
        // Both weights must be zero. Going from 0.4 to 0 still sends one update with 0, and the
        // next frame at 0 drops the picture.
        if (weight == 0 && image.Weight == 0)
        {
            activeImageList_.Remove(image);
            return;
        }
        // Has to come before Now is read, which copies it for the receiver.
        image.Weight = weight;
        if (activeImageList_.Contains(image))
        {
            ZUiTimelineDisplay.Instance.CutsceneImageUpdate(image.Now);
            return;
        }
        activeImageList_.Add(image);
        isOpened_ = true;
        CallLuaBridge.SendEvent("OPEN_CUTSCENE_IMAGE", image.Now);
    }

    void Close()
    {
        // Frames without pictures call this again and again; the flag lets the event out once.
        if (isOpened_)
            CallLuaBridge.SendEvent("CLOSE_CUTSCENE_IMAGE");
        isOpened_ = false;
    }
}

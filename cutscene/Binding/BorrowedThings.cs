using Orvex.ZAnim;
using VeltEngine;
using VeltEngine.Timeline;
using ZResource;

namespace Orvex.ZGame.Timeline;

/// <summary>What a cutscene has loaded to get ready. It all goes back where it came from, and stored clips have again what they were stored with.</summary>
sealed class BorrowedThings(Action<Scenode> onRelease)
{
    readonly List<Scenode> objects = [];
    readonly List<AnimationClip> clips = [];
    readonly List<(ControlTrackClip Clip, Scenode Template)> templates = [];

    public void Add(Scenode go) => objects.Add(go);

    public void Add(AnimationClip clip) => clips.Add(clip);

    public void Add(ControlTrackClip clip, Scenode template)
    {
        clip.Template = template;
        templates.Add((clip, template));
    }

    public void Release()
    {
        foreach (var go in objects)
            if (go)
            {
                onRelease(go);
                var own = go;
                ZResLoader.Instance.ReleaseInstance(ref own!);
            }
        foreach (var clip in clips)
            ZAnimClipManager.Instance.ReleaseClip(clip);
        foreach (var (clip, template) in templates)
        {
            if (clip.Template == template)
                clip.Template = null;
            var own = template;
            ZResLoader.Instance.ReleaseAsset(ref own!);
        }
    }
}

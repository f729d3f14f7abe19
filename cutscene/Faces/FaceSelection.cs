using Orvex.ZAnim;
using Orvex.ZGame;

namespace Cutscene;

/// <summary>Which clip a region of a face shows in a moment.</summary>
static class FaceSelection
{
    const float Frame = 1 / 30f;
    const int Prefixes = 4;

    /// <summary>False where nothing is said of the region, or nothing of how far eyes or mouth are open now.</summary>
    /// <param name="eyes">how far they are open; below 0 any</param>
    /// <param name="mouth">likewise</param>
    /// <param name="clip">empty for the region as it is by itself</param>
    public static bool TryGetClip(this ActorFaceData data, EAnimHeadLayerBase layer, int eyes, int mouth, float time, out string clip, out float weight)
    {
        (clip, weight) = ("", 0);
        foreach (var state in data.States ?? [])
        {
            if (state.Layer != layer || layer == EAnimHeadLayerBase.EyeLayer && eyes >= 0 && state.AutoIndex != eyes || layer == EAnimHeadLayerBase.MouthLayer && mouth >= 0 && state.AutoIndex != mouth)
                continue;
            if (state is { Type: ActorFaceStateType.Single, Clips: [{ ClipName.Length: > 0 } first, ..] })
                (clip, weight) = (first.ClipName, first.Weight * (first.EnableCurve ? first.Curve.At(time) : 1));
            return true;
        }
        return false;
    }

    public static int BlinkAt(double time) => EmoteUtil.GetEyeAutoType((float)time, 0);

    /// <param name="offset">frames by which the mouth is ahead</param>
    public static int TalkAt(double time, int offset) => EmoteUtil.GetMouthAutoType((float)time, offset * Frame);

    /// <summary>The same expression of another face: its clips begin with names of their own.</summary>
    public static string Rename(string clip, string prefix)
    {
        var at = -1;
        for (var i = 0; i < Prefixes; i++)
            if ((at = clip.IndexOf('_', at + 1)) < 0)
                return clip;
        return at + 1 < clip.Length ? prefix + clip[(at + 1)..] : clip;
    }
}

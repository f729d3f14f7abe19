using DAraz.Pool.Collections;
using Orvex.ZAnim;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Lists of clips that were lent.</summary>
static class ZAnimClips
{
    /// <summary>Gives back the clips and their list.</summary>
    public static void Return(ref ZList<AnimationClip>? clips)
    {
        if (clips != null)
            foreach (var clip in clips)
                ZAnimClipManager.Instance.ReleaseClip(clip);
        ZList.Return(ref clips);
    }
}

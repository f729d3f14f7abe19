using DAraz;
using VeltEngine;

namespace Orvex.ZAnim;

public interface IAnimClips
{
    /// <summary>The clip counts as used once more.</summary>
    VeltTask<AnimationClip> LoadClip(string clipName, ZCancelSource cancelSource);
}

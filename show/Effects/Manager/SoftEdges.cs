using Halvor.Rendering;
using Orvex.Utility.Quality;
using VeltEngine;

namespace Orvex.ZEffect;

/// <summary>From the middle grade on effects fade where they meet solid things. That needs a copy of the depth, which is made only while some show.</summary>
sealed class SoftEdges
{
    const string Keyword = "_SOFT_EFFECTS";

    bool isWanted, isOn;

    public void Follow(QualityEffectDetail detail) => isWanted = detail.grade >= EEffectDetailGrade.EMiddle;

    public void Update(bool anyEffects)
    {
        if (isOn == (isWanted && anyEffects))
            return;
        isOn = !isOn;
        if (isOn)
        {
            ZCopyDepthPass.Retain();
            Shader.EnableKeyword(Keyword);
        }
        else
        {
            ZCopyDepthPass.Release();
            Shader.DisableKeyword(Keyword);
        }
    }
}

using VeltEngine;
using VeltEngine.Playback;

namespace Orvex.ZGame;

/// <summary>
/// The poses of one face: how it is when nothing moves it, and how sliders and looks change it. Entries of the lists stand in the
/// order of <see cref="Orvex.ZAnim.EAnimHeadLayerAdj"/> and <see cref="EAnimHeadLayerDfm"/>; empty ones change nothing.
/// </summary>
public sealed class ZAnimHeadTemplate : DataAsset
{
    public ClipTransition? BaseTransition, BrowBaseTransition;
    public PlaneMixTransition?[] AdjTransitions = [];
    public PlaneMixTransition?[] DfmTransitions = [];
}

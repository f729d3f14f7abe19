using Orvex.ZAdare;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>What sounds here echoes as the place does where the player is.</summary>
public sealed class ReverbAware : VeltBehaviour
{
    protected override void OnEnable() => ZAdareMgr.Instance.AddToReverbList(Scenode);
    protected override void OnDisable() => ZAdareMgr.Instance.RemoveFromReverbList(Scenode);
}

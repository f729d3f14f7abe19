using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Lies on the template of a weapon and says which of its effects belongs to which place: both lists go together.</summary>
public sealed class WeaponEffectBinder : VeltBehaviour
{
    public List<int> BindPoint = [];
    public List<Scenode> BindEffect = [];
}

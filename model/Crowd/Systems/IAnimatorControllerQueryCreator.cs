using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>Says for which bodies an <see cref="AnimatorControllerSystem{T}"/> works.</summary>
public interface IAnimatorControllerQueryCreator
{
    EntityQuery CreateQuery(EntityStore store);
}

namespace Orvex.ZGame;

/// <summary>A component that belongs to no model and answers for its class.</summary>
static class ZModelCompPrototype<T> where T : ZModelComp, new()
{
    public static T Prototype { get; } = new();
}

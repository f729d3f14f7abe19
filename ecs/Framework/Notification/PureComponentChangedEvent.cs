namespace Orvex.ZGame.Pure;

/// <summary>A component of an entity changed. Listeners read the value as it is when they are called.</summary>
public struct PureComponentChangedEvent<T> where T : struct
{
    public ZPureAspect<T> Aspect { get; set; }

    public readonly ZPureReader<T> Read() => Aspect.Read();

    public readonly ZPureWriter<T> Write() => Aspect.Write();
}

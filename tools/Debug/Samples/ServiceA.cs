using DAraz;
using VeltEngine.Container;

namespace Orvex.ZGame.DI.Samples;

/// <summary>Two services may know each other, as long as one of them waits until it asks.</summary>
public sealed class ServiceA(Lazy<IServiceB> serviceB) : IServiceA, IInitializable
{
    public int Value => 1;

    public void Initialize() => ZDebug.LogWarning("ServiceA Init {0}", serviceB.Value.Value);
}

using Orvex.ZGame.DI;
using VeltEngine.Container;

namespace Orvex.ZGame.Pure;

/// <summary>The base of systems: made by the container, initialized once all of them exist, disposed with their scope.</summary>
public class ZSystemBase : DisposableBase, IInitializable
{
    public void Initialize() => OnInitialize();

    protected virtual void OnInitialize() { }
}

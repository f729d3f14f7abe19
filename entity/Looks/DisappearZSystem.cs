using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;

namespace Orvex.ZGame;

/// <summary>Lets bodies fade when somebody asks for it.</summary>
[RegisterService, RegisterLazy(typeof(IDisappearService))]
public sealed class DisappearZSystem : ZSystemBase, IDisappearService
{
    public DisappearZSystem(ISubscriber<DisappearEvent> requests, IPureEntityQuery<DisappearComp> query) => requests.Subscribe(OnDisappearEvent).DisposeWith(this);

    static void OnDisappearEvent(DisappearEvent e)
    {
        // The way comes before the values that it applies to.
        e.Entity.SetAttr(EAttrModelType.EDisappearType, e.Type);
        e.Entity.SetAttr(EAttrModelType.EModelDisappearData, new ModelDisappearData(e.StartValue, e.EndValue, e.Time));
    }
}

using ZPhysx.Easy;

namespace ZPhysx.Velt;

/// <summary>Hears who leaves the triggers of its scene object.</summary>
public interface ITriggerExitListener
{
    void OnZTriggerExit(Collider collider);
}

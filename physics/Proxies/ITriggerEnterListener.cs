using ZPhysx.Easy;

namespace ZPhysx.Velt;

/// <summary>Hears who comes into the triggers of its scene object.</summary>
public interface ITriggerEnterListener
{
    void OnZTriggerEnter(Collider collider);
}

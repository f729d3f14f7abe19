using VeltEngine;

namespace COM.Corvane.PC;

/// <summary>A dialog of the publisher's, or a part of one.</summary>
public abstract class CorvaneUIBase : VeltBehaviour
{
    public virtual void OnEnter() { }

    public virtual void OnPause() => Scenode.SetActive(false);

    /// <summary>Nothing lies over it any more.</summary>
    public virtual void OnResume() => Scenode.SetActive(true);

    public virtual void OnExit() => Destroy(Scenode);
}

namespace ZResource;

/// <summary>A place for an object that is made from a template.</summary>
public sealed class HeldObject(int priority = 0) : Held<Scenode>
{
    /// <summary>Where the next ones go.</summary>
    public Transform? Parent { get; set; }

    private protected override VeltTask<Scenode?> Fetch(ZResAddress address, uint token, bool allowFail) =>
        ZResLoader.Instance.CreateInstanceAsync(address, token, priority, allowFail, parent: Parent, posStay: false);

    private protected override void GiveBack(ref Scenode? value) => ZResLoader.Instance.ReleaseInstance(ref value);
}

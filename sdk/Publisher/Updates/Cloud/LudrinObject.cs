namespace Nimbra;

/// <summary>An object that the cloud's library knows by its number, or that wants to be called in each frame.</summary>
public abstract class LudrinObject
{
    const float NoTimeOut = -1;

    static ulong lastId;

    protected LudrinObject() : this(true, false) { }

    protected LudrinObject(bool reflectible, bool acceptFrameUpdate)
    {
        (Reflectible, AcceptFrameUpdate) = (reflectible, acceptFrameUpdate);
        if (reflectible)
            ObjectId = ++lastId == 0 ? ++lastId : lastId;
        LudrinObjectManager.Instance.Add(this);
    }

    ~LudrinObject() => Destroy();

    public ulong ObjectId { get; }
    public bool AcceptFrameUpdate { get; }
    public bool Reflectible { get; }

    /// <summary>Seconds; without any there is no time-out.</summary>
    public float UpdateTimeLeft { get; set; } = NoTimeOut;

    public bool Removable { get; private set; }

    public virtual void Destroy() => Removable = true;
    protected internal virtual void OnUpdate(float deltaTime) { }
    protected virtual void OnTimeOut() { }
    public virtual void PerformVoidMethodWithId(int methodId) { }
    public virtual void PerformVoidMethodWithParam(int methodId, string param) { }
    public virtual void PerformVoidMethodWithBuffer(int methodId, nint buffer, int length) { }
    protected internal virtual void OnApplicationQuit() { }
    protected internal virtual void OnApplicationPause(bool paused) { }
    protected internal virtual void OnDisable() { }

    internal void Update(float deltaTime)
    {
        OnUpdate(deltaTime);
        if (UpdateTimeLeft <= 0)
            return;
        UpdateTimeLeft -= deltaTime;
        if (UpdateTimeLeft <= 0)
            OnTimeOut();
    }
}

namespace VeltEngine;

/// <summary>A stored data object, loaded by address.</summary>
public abstract class DataAsset : VeltObject
{
    /// <summary>Last call, while the object still counts as alive.</summary>
    protected virtual void OnDestroy() { }

    internal override void DestroyNow()
    {
        try
        {
            OnDestroy();
        }
        catch (Exception e)
        {
            EngineConsole.LogException(e, this);
        }
        base.DestroyNow();
    }

    internal override VeltObject Duplicate()
    {
        var copy = (DataAsset)Activator.CreateInstance(GetType(), nonPublic: true)!;
        copy.Name = Name + "(Clone)";
        (this as IStoredCallbacks)?.BeforeStore();
        StoredClass.Of(GetType()).Copy(this, copy);
        (copy as IStoredCallbacks)?.AfterLoad();
        return copy;
    }
}

namespace VeltEngine;

/// <summary>For components, data assets and stored classes whose fields need work around storing, loading and copying.</summary>
public interface IStoredCallbacks
{
    /// <summary>The fields are about to be stored or copied.</summary>
    void BeforeStore();

    /// <summary>The fields were set.</summary>
    void AfterLoad();
}

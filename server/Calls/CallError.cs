namespace VexorServer.Calls;

/// <summary>Why a call has no reply. The client's own errors share these numbers.</summary>
public enum CallError : uint
{
    None = 0,
    ServiceNotFound = 2,
    MethodNotFound = 3,

    /// <summary>The caller has not signed in.</summary>
    StubClosed = 4,
}

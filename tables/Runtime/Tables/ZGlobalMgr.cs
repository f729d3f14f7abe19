namespace Halvor.Table;

/// <summary>The one record of a type, made on first use and empty until it is loaded.</summary>
public static class ZGlobalMgr<T> where T : IGlobal, new()
{
    static T? instance;

    public static T Instance => instance ??= new();
}

namespace Nimbra;

public static class BasicClassTypeUtil
{
    public static object CreateObject(Type type) => type == typeof(string) ? "" : Activator.CreateInstance(type)!;

    public static T CreateObject<T>() => (T)CreateObject(typeof(T));

    /// <summary>An item for a list of this type; null for what has none.</summary>
    public static object? CreateListItem(Type listType) => listType.GetGenericArguments() is [var item, ..] ? CreateObject(item) : null;
}

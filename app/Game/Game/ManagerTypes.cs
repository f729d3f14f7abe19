using DAraz;
using DAraz.Interface;
using Orvex.Utility;

namespace Orvex.Core;

/// <summary>Finds the class of a manager by its bare name. Other parts of the program may have a class of that name too.</summary>
sealed class ManagerTypes(TypeCatalog types)
{
    /// <summary>Null when there is no such class yet.</summary>
    public Type? Find(string name) => types.FindAnywhere(name).FirstOrDefault(IsManaged);

    static bool IsManaged(Type type) =>
        typeof(ILifecycle).IsAssignableFrom(type) || type.GetMethod("BuildFromContainer") != null
        || type.BaseType is { IsGenericType: true } parent && parent.GetGenericTypeDefinition() == typeof(ZMonoSingleton<>);
}

using Newtonsoft.Json.Serialization;

namespace EPSerialize;

/// <summary>Texts name the classes of their objects. Only those of the flows can be made that way: texts come from outside.</summary>
sealed class FlowTypeNames(NamespaceRewrite rewrite) : ISerializationBinder
{
    const string Client = "Weftwright.";
    const string Editor = "WorkFlow.";

    public Type BindToType(string? assemblyName, string typeName)
    {
        var name = rewrite == NamespaceRewrite.Editor && typeName.StartsWith(Client, StringComparison.Ordinal) ? typeName.Replace(Client, Editor) : typeName;
        return typeof(FlowTypeNames).Assembly.GetType(name) is { IsAbstract: false, IsGenericType: false } type && type.Namespace?.StartsWith("Weftwright", StringComparison.Ordinal) == true
            ? type : throw new InvalidOperationException($"{typeName} is no class of the flows.");
    }

    public void BindToName(Type serializedType, out string? assemblyName, out string? typeName)
    {
        assemblyName = null;
        typeName = rewrite == NamespaceRewrite.Editor ? serializedType.FullName!.Replace(Editor, Client) : serializedType.FullName;
    }
}

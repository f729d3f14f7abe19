/*
 * Limits the classes that a message text can name when it is read.
 */
using Newtonsoft.Json.Serialization;

namespace Weftwright.Logic.Debug;

/// <summary>Texts name their classes; of a tool only these four are taken.</summary>
sealed class DebugMessageNames : ISerializationBinder
{
    static readonly Type[] accepted = [typeof(DebugConnectMsg), typeof(FlowSyncSelectedMsg), typeof(PauseMsg), typeof(BreakPointConfigMsg)];

    /// <summary>
    /// The assembly name is ignored. For an unlisted class Json.NET wraps the exception in a
    /// JsonException, so DebugServer drops the text.
    /// </summary>
    public Type BindToType(string? assemblyName, string typeName) =>
        Array.Find(accepted, type => type.FullName == typeName) ?? throw new InvalidOperationException($"{typeName} is no message of a tool.");

    /// <summary>
    /// Writes the full name alone, the same form that BindToType compares.
    /// </summary>
    public void BindToName(Type serializedType, out string? assemblyName, out string? typeName) => (assemblyName, typeName) = (null, serializedType.FullName);
}

/*
 * Indexes protobuf message and enumeration descriptors by full name, filled from serialized
 * descriptor sets and queried by scripts' calls. Load builds the descriptors of a set and walks
 * its files, and Add goes down into nested types so that they too are found by their own full
 * names. A name that is loaded again replaces the earlier entry.
 */
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace VeltEngine.Lua.Modules;

/// <summary>The message types that the scripts of one state loaded, by full name.</summary>
sealed class MessageTypes
{
    readonly Dictionary<string, MessageDescriptor> messages = [];
    readonly Dictionary<string, EnumDescriptor> enumerations = [];

    /// <param name="set">A descriptor set with everything that its files import.</param>
    public void Load(ReadOnlySpan<byte> set)
    {
        // BuildFromByteStrings needs each file after those it imports, so the order within the set
        // matters.
        var files = FileDescriptorSet.Parser.ParseFrom(set).File.Select(file => file.ToByteString());
        foreach (var file in FileDescriptor.BuildFromByteStrings(files))
        {
            foreach (var type in file.EnumTypes)
                enumerations[type.FullName] = type;
            foreach (var type in file.MessageTypes)
                Add(type);
        }
    }

    /// <summary>
    /// Leading dots are dropped, so ".game.Item" finds "game.Item".
    /// </summary>
    public MessageDescriptor Message(string name) =>
        messages.GetValueOrDefault(name.TrimStart('.')) ?? throw new ArgumentException($"no message type '{name}'");

    public EnumDescriptor Enumeration(string name) =>
        enumerations.GetValueOrDefault(name.TrimStart('.')) ?? throw new ArgumentException($"no enumeration '{name}'");

    void Add(MessageDescriptor message)
    {
        messages[message.FullName] = message;
        foreach (var type in message.EnumTypes)
            enumerations[type.FullName] = type;
        foreach (var type in message.NestedTypes)
            Add(type);
    }
}

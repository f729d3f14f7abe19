namespace SchemaGen;

sealed class ProtoMessage(string package, string name, ProtoMessage? outer)
{
    public string Package => package;
    public string Name => name;
    public ProtoMessage? Outer => outer;
    public ProtoOptions Options { get; } = [];
    public List<ProtoField> Fields { get; } = [];
    public List<ProtoMessage> Nested { get; } = [];

    public string FullName => outer == null ? $"{package}.{name}" : $"{outer.FullName}.{name}";

    /// <summary>Arguments of a service's methods stand in a message that has no fields of its own; it becomes a namespace.</summary>
    public bool IsGroup => Nested.Count > 0;

    public string Namespace => outer == null ? package : $"{outer.FullName}.Types";

    public bool IsValue => Options.Flag("value_type");
    public bool HasArchive => Options.Flag("archive");
    public bool IsRegistered => !Options.Flag("unregistered") && outer == null;

    /// <summary>Set when a type of the platform stands for the message.</summary>
    public string? NativeType => Options.GetValueOrDefault("native_type");

    public string Type => NativeType ?? $"global::{Namespace}.{name}";
    public string Processor => $"global::{Namespace}.{name}Processor.Default";
}

/*
 * Takes messages, lists and maps apart into a tree of named parts and writes that tree as JSON
 * text. DeserilaizeDataToJson first has DeserilaizeData rebuild the tree from BufferData, with
 * DataShape telling how each type is split, and then WrapToJson walks it. The buffer and the
 * writer are static and shared by all instances, so two runs must not overlap.
 */
using System.Buffers;
using System.Collections;
using System.Globalization;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Orvex.ContainerTool;

/// <summary>A part of the synchronized data: messages, lists and maps with their elements. Single numbers and texts of messages are left out.</summary>
public sealed class ContainerItemData(string name, object? value, object? bufferData)
{
    static readonly ArrayBufferWriter<byte> buffer = new(32_768);
    /// <summary>
    /// The relaxed encoder keeps non-ASCII text readable, such as the Chinese marks that
    /// Description adds to names.
    /// </summary>
    static readonly Utf8JsonWriter writer = new(buffer, new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping, SkipValidation = true });

    /// <summary>
    /// Shared by all parts that have none, so nothing may be added to it; DeserilaizeData sets a
    /// new list before it adds.
    /// </summary>
    static readonly List<ContainerItemData> nothing = [];

    // Most parts have none.
    List<ContainerItemData> items = nothing;

    public string Name { get; set; } = name;

    /// <summary>What a part without parts shows.</summary>
    public object? Value { get; set; } = value;

    /// <summary>What is taken apart.</summary>
    public object? BufferData { get; set; } = bufferData;

    public IReadOnlyList<ContainerItemData> Items => items;
    public EContainerItemType ContainerItemType => BufferData == null ? EContainerItemType.None : DataShape.Of(BufferData).Kind;
    public bool IsContainer => ContainerItemType is not (EContainerItemType.None or EContainerItemType.Common);

    public void DeserilaizeData()
    {
        items = nothing;
        if (BufferData == null || DataShape.Of(BufferData) is not { Kind: not EContainerItemType.Common } shape)
            return;
        items = [];
        switch (shape.Kind)
        {
            case EContainerItemType.Container:
                foreach (var member in shape.Members)
                {
                    // A member gets no Value, so one that turns out empty shows "". The kind comes
                    // from the data at hand: a map field bag becomes "bag(字典)", and a null one
                    // "bag()".
                    var item = new ContainerItemData(member.Name, null, member.GetValue(BufferData));
                    item.Name += $"({Description(item.ContainerItemType)})";
                    items.Add(item);
                }
                items.Sort(static (a, b) => string.CompareOrdinal(a.Name, b.Name));
                break;
            case EContainerItemType.Repeat:
                // Elements are ordered by their text and not by their place in the list, so 10
                // comes before 9. Equal texts keep their order.
                items.AddRange(((IEnumerable)BufferData).Cast<object?>().Select(element => new ContainerItemData("listElement", element, element)).OrderBy(item => item.ValueText, StringComparer.Ordinal));
                break;
            case EContainerItemType.Map:
                foreach (var (key, element) in shape.Entries!(BufferData))
                    items.Add(new(key, element, element));
                break;
        }
        foreach (var item in items)
            item.DeserilaizeData();
    }

    /// <summary>The parts as they are now. For the main thread.</summary>
    public string DeserilaizeDataToJson()
    {
        DeserilaizeData();
        // Output of the last run is dropped but its memory kept. Resetting the writer as well
        // clears any state left by a run that broke off.
        buffer.ResetWrittenCount();
        writer.Reset();
        writer.WriteStartObject();
        foreach (var item in items)
        {
            // The name comes twice for a member without parts, as WrapToJson writes it again
            // inside: {"bag()":{"bag()":""}}.
            writer.WriteStartObject(item.Name);
            WrapToJson(item);
            writer.WriteEndObject();
        }
        writer.WriteEndObject();
        // The written span lacks whatever the writer still holds back until it is flushed.
        writer.Flush();
        return Encoding.UTF8.GetString(buffer.WrittenSpan);
    }

    static void WrapToJson(ContainerItemData data)
    {
        // Reached from the top level only; the loop below writes nested parts without parts
        // itself.
        if (data.items.Count == 0)
        {
            writer.WritePropertyName(data.Name);
            data.WriteValue();
            return;
        }
        var isList = data.ContainerItemType == EContainerItemType.Repeat;
        // Elements have no useful names, so they go into an array inside the object the caller
        // opened: {"ids(列表)":{"List":["1","2"]}}.
        if (isList)
            writer.WriteStartArray("List");
        foreach (var item in data.items)
        {
            if (!isList)
                writer.WritePropertyName(item.Name);
            if (item.items.Count == 0)
            {
                item.WriteValue();
                continue;
            }
            writer.WriteStartObject();
            WrapToJson(item);
            writer.WriteEndObject();
        }
        if (isList)
            writer.WriteEndArray();
    }

    /// <summary>What a part without parts shows, as text.</summary>
    public string ValueText => Value switch
    {
        null => "",
        string text => text,
        _ when IsContainer => MessageInspectBridge.GetMessageJsonString(Value),
        _ => Convert.ToString(Value, CultureInfo.InvariantCulture) ?? "",
    };

    /// <summary>Numbers leave nothing to collect.</summary>
    void WriteValue()
    {
        Span<char> text = stackalloc char[32];
        // Numbers become JSON strings, so 5 is written as "5". One that does not fit into 32
        // characters fails here and goes through ValueText.
        if (Value is ISpanFormattable number and not Enum && !IsContainer && number.TryFormat(text, out var length, default, CultureInfo.InvariantCulture))
            writer.WriteStringValue(text[..length]);
        else
            writer.WriteStringValue(ValueText);
    }

    static string Description(EContainerItemType kind) => kind switch
    {
        EContainerItemType.Container => "子容器",
        EContainerItemType.Repeat => "列表",
        EContainerItemType.Map => "字典",
        _ => "",
    };
}

namespace VeltEngine;

/// <summary>Names the form of stored values, to notice fields whose type has changed since the content was built.</summary>
static class StoredForms
{
    public static string Of(StoredType type) => type.Kind switch
    {
        StoredKind.Value => (type.Type.IsEnum ? type.Type.GetEnumUnderlyingType() : type.Type).Name,
        StoredKind.Reference => "object",
        StoredKind.Record => "record",
        StoredKind.Parameter => Of(type.Element!),
        StoredKind.Dictionary => $"{{{Of(type.Key!)}: {Of(type.Element!)}}}",
        _ => $"[{Of(type.Element!)}]",
    };
}

/*
 * Serialises single values into the raw bytes of an Attr or a MapAttr. With builds its Attr
 * through the matching Of, appends it and returns the same collection, so calls chain. What makes
 * an Attr ends in the private Of, which writes into a buffer kept per thread and copies the bytes
 * out. Actor compares these bytes to tell whether a value has changed.
 */
using Google.Protobuf;
using Zproto;

namespace VexorServer.World;

/// <summary>Writes single attributes as their types travel.</summary>
static class Attributes
{
    public static AttrCollection With(this AttrCollection attrs, EAttrType id, long value) => attrs.With(Of(id, value));

    public static AttrCollection With(this AttrCollection attrs, EAttrType id, string value) => attrs.With(Of(id, value));

    public static AttrCollection With(this AttrCollection attrs, EAttrType id, float value) => attrs.With(Of(id, value));

    public static AttrCollection With(this AttrCollection attrs, EAttrType id, IMessage value) => attrs.With(Of(id, value));

    /// <summary>How somebody flies on, by his client's last report.</summary>
    public static AttrCollection WithJump(this AttrCollection attrs, UserControlInfo report, in Place place, in Place target)
    {
        // Degrees count from +Z towards +X: a target 3 m along +X gives Atan2(3, 0), so 90.
        // Without any distance the angle would come out as 0, so the present direction is kept.
        var way = place.DistanceTo(target) > 0 ? MathF.Atan2(target.X - place.X, target.Z - place.Z) * 180 / MathF.PI : place.Dir;
        return attrs.With(EAttrType.AttrJumpType, report.SecondaryType).With(EAttrType.AttrJumpStep, report.Step).With(EAttrType.AttrJumpDir, way)
            .With(EAttrType.AttrHorVelocity, report.HorVelocity).With(EAttrType.AttrVerVelocity, report.VerVelocity);
    }

    public static AttrCollection With(this AttrCollection attrs, Attr attr)
    {
        attrs.Attrs.Add(attr);
        return attrs;
    }

    public static Attr Of(EAttrType id, long value) => Of(id, output => output.WriteInt64(value));

    public static Attr Of(EAttrType id, string value) => Of(id, output => output.WriteString(value));

    /// <summary>Travels in hundredths.</summary>
    public static Attr Of(EAttrType id, float value) => Of(id, (long)MathF.Round(value * 100));

    public static Attr Of(EAttrType id, IMessage value) => Of(id, value.WriteTo);

    /// <summary>
    /// Field 1 repeated: each element has its own tag and length, so an empty list leaves no bytes.
    /// </summary>
    public static Attr Of(EAttrType id, IEnumerable<IMessage> list) => Of(id, output =>
    {
        foreach (var element in list)
        {
            output.WriteTag(1, WireFormat.WireType.LengthDelimited);
            output.WriteMessage(element);
        }
    });

    /// <summary>
    /// Packed into field 1: one tag, the count of bytes, then bare varints, so [1, 7] becomes 0A 02
    /// 01 07.
    /// </summary>
    public static Attr Of(EAttrType id, IEnumerable<long> numbers) => Of(id, output =>
    {
        output.WriteTag(1, WireFormat.WireType.LengthDelimited);
        output.WriteLength(numbers.Sum(CodedOutputStream.ComputeInt64Size));
        foreach (var number in numbers)
            output.WriteInt64(number);
    });

    /// <summary>A map from each number to true.</summary>
    public static MapAttr Of(EAttrType id, int[] numbers)
    {
        var map = new MapAttr { Id = (int)id, IsClear = true };
        foreach (var number in numbers)
            map.Attrs.Add(new MapAttrValue { Key = Of(id, (long)number).RawData, Value = Of(id, 1L).RawData });
        return map;
    }

    // Everybody's place is written in every step.
    [ThreadStatic] static MemoryStream? room;

    /// <summary>
    /// The action must not call Of itself, which would empty the buffer that is being filled.
    /// </summary>
    static Attr Of(EAttrType id, Action<CodedOutputStream> write)
    {
        var data = room ??= new();
        data.SetLength(0);
        // Disposal flushes the last bytes, so it has to come before Length is read; leaveOpen
        // keeps the buffer for the next call.
        using (var output = new CodedOutputStream(data, 64, leaveOpen: true))
            write(output);
        return new() { Id = (int)id, RawData = ByteString.CopyFrom(data.GetBuffer(), 0, (int)data.Length) };
    }
}

/*
 * Finds by reflection where a type holds BlobArray and BlobPtr fields, and uses that to check an
 * image before it is read in place. Of makes a layout once and caches it; making one also asks for
 * the layouts of the types it links to. IsWhole then walks the image from the root value at 0
 * along these links, with one byte budget for the whole walk.
 */
using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace VeltEngine.Entities;

/// <summary>Where values of one type name other parts of their blob.</summary>
sealed class BlobLayout
{
    /// <param name="At">where the offset lies in the value; the number of elements follows it in an array</param>
    readonly record struct Link(int At, bool IsArray, BlobLayout Target);

    static readonly ConcurrentDictionary<Type, BlobLayout> known = new();

    readonly int size;
    readonly Link[] links;

    BlobLayout(Type type)
    {
        size = (int)Call(nameof(SizeOf), type)!;
        links = [.. LinksOf(type)];
    }

    /// <summary>
    /// Threads that race may each build a layout, but one is kept, and layouts of the same type are
    /// alike.
    /// </summary>
    public static BlobLayout Of(Type type) => known.GetOrAdd(type, static type => new(type));

    /// <summary>All that the image names lies in it.</summary>
    public bool IsWhole(ReadOnlySpan<byte> image)
    {
        // In a sound blob no two things share memory. Else a small file could keep us busy for ever.
        var left = image.Length;
        return IsWhole(image, 0, 1, ref left);
    }

    bool IsWhole(ReadOnlySpan<byte> image, long start, int count, ref int left)
    {
        // Computed as long, so that a huge count cannot wrap: 1,000,000,000 elements of 16 bytes
        // make 16,000,000,000 and are refused. Past this test the range fits the image, and the
        // int arithmetic below cannot overflow.
        if (start < 0 || count < 0 || start + (long)count * size > image.Length || (long)count * size > left)
            return false;
        // Whatever is visited is paid for. In an image of 96 bytes a root of 32 and an array of 48
        // leave 16, so a second link to the same array fails.
        left -= count * size;
        if (links.Length == 0)
            return true;
        for (var i = 0; i < count; i++)
            foreach (var link in links)
            {
                var at = (int)start + i * size + link.At;
                var offset = MemoryMarshal.Read<int>(image[at..]);
                // An array's length follows its offset; a pointer counts as one element, or as
                // none if its offset is 0. A negative length is not 0, so it goes on to the
                // recursive call and is refused there.
                var length = link.IsArray ? MemoryMarshal.Read<int>(image[(at + sizeof(int))..]) : offset == 0 ? 0 : 1;
                if (length != 0 && !link.Target.IsWhole(image, (long)at + offset, length, ref left))
                    return false;
            }
        return true;
    }

    static IEnumerable<Link> LinksOf(Type type)
    {
        // Ends the recursion: a primitive such as int has a field of its own type and would be
        // searched for ever.
        if (type.IsPrimitive || type.IsEnum)
            yield break;
        foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
        {
            var kind = field.FieldType.IsGenericType ? field.FieldType.GetGenericTypeDefinition() : null;
            // A blob field is itself one link at 0; another struct yields the links found inside
            // it.
            Link[] inner = kind == typeof(BlobArray<>) || kind == typeof(BlobPtr<>) ? [new(0, kind == typeof(BlobArray<>), Of(field.FieldType.GetGenericArguments()[0]))] : [.. LinksOf(field.FieldType)];
            if (inner.Length == 0)
                continue;
            var at = (int)Call(nameof(OffsetOf), type, field.FieldType, field)!;
            // Moves inner links to their place in the outer type: a link at 8 in a field at 16
            // becomes 24.
            foreach (var link in inner)
                yield return link with { At = at + link.At };
        }
    }

    /// <summary>
    /// The type is known only at run time, so the generic helper is bound to it by reflection.
    /// </summary>
    static object? Call(string method, Type type) => typeof(BlobLayout).GetMethod(method, BindingFlags.Static | BindingFlags.NonPublic)!.MakeGenericMethod(type).Invoke(null, null);

    static object? Call(string method, Type type, Type member, FieldInfo field) =>
        typeof(BlobLayout).GetMethod(method, BindingFlags.Static | BindingFlags.NonPublic)!.MakeGenericMethod(type, member).Invoke(null, [field]);

    static int SizeOf<T>() where T : unmanaged => Unsafe.SizeOf<T>();

    static int OffsetOf<T, TField>(FieldInfo field) where T : unmanaged where TField : unmanaged
    {
        // Fills the field with 255 in a value that is otherwise zero; the first such byte is where
        // the field begins. With one int before it, that is 4.
        TField mark = default;
        MemoryMarshal.AsBytes(new Span<TField>(ref mark)).Fill(byte.MaxValue);
        // Boxed, since SetValue must change this very object and not a copy.
        object marked = default(T);
        field.SetValue(marked, mark);
        var value = (T)marked;
        return MemoryMarshal.AsBytes(new ReadOnlySpan<T>(in value)).IndexOf(byte.MaxValue);
    }
}

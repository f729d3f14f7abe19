/*
 * Looks up texts by number in StringPoolRuntimeImpl and, as the peer, in a Dictionary. Pool writes
 * the table to memory and Read parses it; the dictionary is then filled through Get, so both sides
 * return equal texts.
 */
using System.Text;
using Orvex.Utility.Localization;

namespace Benchmarks;

static class CoreTexts
{
    const int Texts = 100_000;

    static long sum;

    [Measure("core/text-lookup")]
    static Result Lookup()
    {
        var random = new Random(1);
        // Distinct may leave fewer than 100,000 ids, which is why the result is divided by
        // wanted.Length and not by Texts.
        var ids = Enumerable.Range(0, Texts).Select(_ => random.Next()).Distinct().Order().ToArray();
        var ours = StringPoolRuntimeImpl.Read(new MemoryStream(Pool(ids)));
        var peer = ids.ToDictionary(id => id, id => ours.Get(id));
        var wanted = ids.ToArray();
        random.Shuffle(wanted);
        return Result.Compare(
            () =>
            {
                foreach (var id in wanted)
                    sum += ours.Get(id).Length;
            },
            () =>
            {
                foreach (var id in wanted)
                    sum += peer[id].Length;
            },
            wanted.Length);
    }

    static byte[] Pool(int[] ids)
    {
        var file = new MemoryStream();
        var writer = new BinaryWriter(file, Encoding.UTF8);
        writer.Write(ids.Length);
        for (var i = 0; i < ids.Length; i++)
        {
            // Each id is followed by the position of its text, which holds because the later loop
            // writes the texts in the same order.
            writer.Write(ids[i]);
            writer.Write(i);
        }
        writer.Write(ids.Length);
        foreach (var id in ids)
            writer.Write("text " + id);
        writer.Write(0L);
        return file.ToArray();
    }
}

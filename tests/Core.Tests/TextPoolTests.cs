/*
 * Builds string pool files in memory, installs them under the names the manager reads, and checks
 * its lookups. Pool and Fallback write the two file layouts; Load installs the bytes, then runs
 * Init and InitLocalization in that order. A table id, a flow and a key word may share a number
 * and still lead to different texts.
 */
using System.Text;
using Orvex.Module;
using ZResource;

namespace Core.Tests;

[Collection("game files")]
public class TextPoolTests
{
    /// <summary>Key words share their numbers with ids: this is the one of "a".</summary>
    const int HashOfA = 177670;

    /// <summary>
    /// The file holds id pairs, text count, length-prefixed texts, flow pairs and word pairs, in
    /// that order. A position counts from zero into the one text list that the three sets of pairs
    /// share.
    /// </summary>
    static byte[] Pool(string[] texts, (int Id, int Position)[] index, (int, int)[]? flows = null, (int, int)[]? words = null)
    {
        var file = new MemoryStream();
        var writer = new BinaryWriter(file);
        Pairs(index);
        writer.Write(texts.Length);
        foreach (var text in texts)
            writer.Write(text);
        Pairs(flows ?? []);
        Pairs(words ?? []);
        return file.ToArray();

        void Pairs((int, int)[] pairs)
        {
            writer.Write(pairs.Length);
            foreach (var (id, position) in pairs)
            {
                writer.Write(id);
                writer.Write(position);
            }
        }
    }

    static byte[] Fallback(params (int, string)[] texts)
    {
        var file = new MemoryStream();
        var writer = new BinaryWriter(file);
        writer.Write(texts.Length);
        foreach (var (id, text) in texts)
        {
            writer.Write(id);
            writer.Write((ushort)Encoding.UTF8.GetByteCount(text));
            writer.Write(Encoding.UTF8.GetBytes(text));
        }
        return file.ToArray();
    }

    static StringPoolManager Load(byte[] pool, byte[]? fallback = null)
    {
        var files = TestFiles.Install(("xx.bytes", pool));
        if (fallback != null)
            files["config_common_en.bytes"] = fallback;
        var manager = new StringPoolManager();
        manager.Init();
        manager.InitLocalization(0, "xx");
        return manager;
    }

    [Fact]
    public void Each_kind_of_caller_finds_its_text_under_a_shared_number()
    {
        // Number 7 leads to text 0 in the table and to text 1 among the flows; -5 is only in the
        // table, yet FlowGet finds it there.
        var texts = Load(Pool(["table", "flow", "word", "é日本"], [(-5, 3), (7, 0), (HashOfA, 0)], [(7, 1)], [(HashOfA, 2)]));

        Assert.Equal(["table", "flow"], [texts.Get(7), texts.FlowGet(7)]);
        Assert.Equal(["table", "word"], [texts.Get(HashOfA), texts.Get("a")]);
        Assert.Equal("é日本", texts.FlowGet(-5));
        Assert.Equal("table", MLStringPoolBridge.GetString(7));
    }

    [Fact]
    public void Only_table_ids_fall_back_to_English()
    {
        // Id 1 leads to an empty text, which counts as missing, and of its two fallback records
        // the later wins. Id 2 exists only in the fallback, so FlowGet(2) stays empty.
        var texts = Load(Pool([""], [(0, 0), (1, 0)]), Fallback((1, "old"), (1, "one"), (2, "two"), (HashOfA, "a")));

        Assert.Equal(["", "one", "two", ""], [texts.Get(0), texts.Get(1), texts.Get(2), texts.Get(3)]);
        Assert.Equal(["", ""], [texts.Get("a"), texts.FlowGet(2)]);
    }

    [Fact]
    public void Language_that_cannot_be_read_leaves_the_current_one()
    {
        var pool = Pool(["one", "two"], [(1, 0), (2, 1)], [(3, 0)]);
        var texts = Load(pool);
        Assert.Throws<FileNotFoundException>(() => texts.InitLocalization(1, "missing"));
        // Wherever the file is cut, down to zero bytes, loading must throw before it replaces the
        // texts in use.
        for (var length = 0; length < pool.Length; length++)
        {
            TestFiles.Install(("cut.bytes", pool[..length]));
            Assert.Throws<EndOfStreamException>(() => texts.InitLocalization(1, "cut"));
        }
        TestFiles.Install(("wrong.bytes", Pool(["one"], [(1, 1)])));
        Assert.Throws<InvalidDataException>(() => texts.InitLocalization(1, "wrong"));
        Assert.Equal("two", texts.Get(2));
    }

    [Fact]
    public void Broken_fallback_keeps_what_was_whole()
    {
        // Dropping the last byte leaves record 2 one byte short; record 1 is complete and stays
        // usable, and loading does not throw.
        var texts = Load(Pool([], []), Fallback((1, "one"), (2, "two"))[..^1]);
        Assert.Equal(["one", ""], [texts.Get(1), texts.Get(2)]);
    }

    [Fact]
    public void Every_number_of_a_large_pool_is_found()
    {
        var random = new Random(1);
        // Even places give their own number, odd ones a random int, so dense and far-apart ids are
        // mixed. The fixed seed keeps the set repeatable.
        var ids = Enumerable.Range(0, 20_000).Select(i => i % 2 == 0 ? i : random.Next(int.MinValue, int.MaxValue)).Distinct().Order().ToArray();
        var texts = Load(Pool([.. ids.Select(i => $"t{i}")], [.. ids.Select((id, i) => (id, i))]));
        foreach (var id in ids)
            Assert.Equal($"t{id}", texts.FlowGet(id));
        Assert.Equal("", texts.FlowGet(3));
    }

    [Fact]
    public void Hash_of_a_key_word_is_never_negative()
    {
        Assert.Equal([0, 0, HashOfA], [StringPoolManager.Hash33(""), StringPoolManager.Hash33(null!), StringPoolManager.Hash33("a")]);
        Assert.All(Enumerable.Range(0, 100), i => Assert.True(StringPoolManager.Hash33(new string('z', i)) >= 0));
    }
}

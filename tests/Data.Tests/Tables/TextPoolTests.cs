/*
 * Compiles texts into a pool, reads it back to look them up by hashed name and by number, and
 * checks that a table naming an unknown text is refused.
 */
using Halvor.Table.Compiler;
using Orvex.Module;
using Orvex.Utility.Localization;

namespace Data.Tests;

public class TextPoolTests
{
    [Fact]
    public void Texts_are_found_by_key_and_by_content_id()
    {
        var pool = new TextPool();
        pool.Add("""{ "SceneYard": "Yard", "12": "庭" }""");
        pool.Add("""{ "7": "" }""");
        var texts = StringPoolRuntimeImpl.Read(new MemoryStream(pool.Compile()));
        // Nothing was added under 8, and it reads as empty just like 7, whose text is empty.
        Assert.Equal(["Yard", "Yard", "庭", "", ""],
            [texts.GetManual(StringPoolManager.Hash33("SceneYard")), texts.Get(StringPoolManager.Hash33("SceneYard")), texts.GetFlow(12), texts.Get(7), texts.Get(8)]);
        // Names and numbers share one space of ids: Hash33 of "a" is 5381 * 33 + 97 = 177670,
        // which is also the second key, so the pool refuses the pair.
        Assert.Throws<InvalidDataException>(() => pool.Add("""{ "a": "", "177670": "" }"""));
    }

    [Fact]
    public void A_table_that_names_no_text_is_refused_with_its_row()
    {
        var pool = new TextPool();
        pool.Add("""{ "SceneYard": "Yard" }""");
        TextTable.Compile("SceneTable", """[{ "Id": 7, "Name": "SceneYard" }]""", pool);
        var fault = Assert.Throws<InvalidDataException>(() => TextTable.Compile("SceneTable", """[{ "Id": 7, "Name": "SceneYrad" }]""", pool));
        Assert.StartsWith("Id 7, Name (MLString) cannot be SceneYrad", fault.Message);
    }
}

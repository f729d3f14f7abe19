/*
 * Checks the text that stands for an entity's attributes, the search over such lines and the way
 * single values are written. One collection with four attributes is read into lines once, and the
 * tests for lines and search share the result without changing it. The test of values goes round
 * the collection and writes each value into a line of its own.
 */
using Orvex.Development;
using Orvex.ZGame;
using Zproto;

namespace Play.Tests.Tools;

/// <summary>What developers read of an entity's attributes.</summary>
public sealed class AttributeLineTests
{
    static readonly OrderedDictionary<uint, LogAttrItem> lines = Read();

    static OrderedDictionary<uint, LogAttrItem> Read()
    {
        var attributes = new ZAttrCollection();
        attributes.SetAttr(ZAttrCreator.ToIndex(EAttrType.AttrName), "Ann");
        attributes.SetAttr(ZAttrCreator.ToIndex(EAttrType.AttrHp), 10L);
        attributes.SetAttr(ZAttrCreator.ToIndex(EAttrType.AttrMaxHp), 25L);
        // This index comes from another enum than the three above, yet it shares the same key
        // space and must be named correctly too.
        attributes.SetAttr(ZAttrCreator.ToIndex(EAttrLocalType.EAutoBattleSwitch), true);
        var read = new OrderedDictionary<uint, LogAttrItem>();
        AttrDebugViewUtils.GetCurAttrs(read, attributes, false);
        return read;
    }

    [Fact]
    public void A_line_has_name_class_and_value()
    {
        Assert.Equal("AttrName    ZAttr`1:Ann , \n", lines[ZAttrCreator.ToIndex(EAttrType.AttrName)].ToString());
        Assert.Equal("EAutoBattleSwitch    ZAttr`1:True , \n", lines[ZAttrCreator.ToIndex(EAttrLocalType.EAutoBattleSwitch)].ToString());
    }

    /// <summary>
    /// Letter case does not matter, and hits come in the order of the lines, not of the search.
    /// "t:hp 10" drops AttrMaxHp, whose name fits but whose value is 25, while "25, ann" joins the
    /// hits of both sides of the comma.
    /// </summary>
    [Theory]
    [InlineData("ann", "AttrName")]
    [InlineData("t:HP", "AttrHp AttrMaxHp")]
    [InlineData("t:hp 10", "AttrHp")]
    [InlineData("t:name t:maxhp", "AttrName AttrMaxHp")]
    [InlineData("25, ann", "AttrName AttrMaxHp")]
    [InlineData("d:zattr true", "EAutoBattleSwitch")]
    [InlineData("d:zmix", "")]
    [InlineData("t:a", "AttrName AttrHp AttrMaxHp EAutoBattleSwitch")]   // too short to be a part
    [InlineData("", "")]
    public void A_search_finds_lines(string search, string expected)
    {
        var found = new List<uint>();
        AttrDebugViewUtils.PatternMatching(found, search, lines, []);
        Assert.Equal(expected, string.Join(' ', found.Select(ZAttrCreator.NameOf)));
    }

    /// <summary>
    /// Each element is followed by " , ", so an empty list leaves nothing at all. The turn of 90
    /// degrees about Y has y and w both at 0.70711, the sine and cosine of 45 degrees.
    /// </summary>
    public static TheoryData<object?, string> Values => new()
    {
        { null, "Null , " },
        { new List<int> { 1, 2, 3 }, "1 , 2 , 3 , " },
        { new List<int>(), "" },
        { Quaternion.Euler(0, 90, 0), "(0.00000, 0.70711, 0.00000, 0.70711)=>(0.00, 90.00, 0.00) , " },
        { AnimBaseData.Rent("wave", 0f, 0f), "AnimData:[wave,] , " },
        { 1.5f, "1.5 , " },
        { new KeyValuePair<int, string>(3, "x"), "3=x , " },
        { new BuffDeleteData(5, 3), "5=3 , " },
        { new Vector2(1, 2), "(1, 2) , " },
    };

    [Theory]
    [MemberData(nameof(Values))]
    public void Values_read_well(object? value, string expected)
    {
        var line = new LogAttrItem();
        AttrDebugViewUtils.getValue(value, line);
        Assert.Equal(expected, line.Message.ToString());
    }
}

/*
 * Layout, bar shares, number splitting and text parsing are checked on plain values, without a
 * drawn frame. The layout tests rent a column from the pool, fill it through Add, call Rebuild and
 * read each Rect before Recycle gives the column back.
 */
using DAraz.Pool;
using Orvex.Hud;
using Orvex.ZGame;

namespace World.Tests.Heads;

/// <summary>Where lines, bars and signs stand over each other.</summary>
public class LayoutTests
{
    [Fact]
    public void Lines_stand_over_each_other_and_rows_are_centred()
    {
        var column = ZObjectPool<HudLayoutGroups>.Shared.Rent();
        var (low, high) = (Add(column, 80, 10), Add(column, 30, 20));
        var row = column.AddGroup(false);
        var (left, right) = (Add(row, 30, 5), Add(row, 50, 5));
        column.Rebuild();

        // Heights add up from 0: 10, then 10 + 20 = 30. Lines are centred on x = 0, so the one 80
        // wide starts at -40; so does the row of 30 + 50, whose second entry starts at -40 + 30 =
        // -10.
        Assert.Equal((0f, 10f, 30f), (low.Rect.Y, high.Rect.Y, row.Rect.Y));
        Assert.Equal((-40f, -40f, -10f), (low.Rect.X, left.Rect.X, right.Rect.X));
        column.Recycle();
    }

    [Fact]
    public void What_is_below_a_pinned_bar_hangs_on_it_and_the_rest_stands_on_it()
    {
        var column = ZObjectPool<HudLayoutGroups>.Shared.Rent();
        var (first, second) = (Add(column, 10, 10), Add(column, 10, 20));
        var pinned = column.AddGroup();
        (pinned.IsLockHeight, pinned.LockHeight) = (true, 100);
        Add(pinned, 10, 5);
        var last = Add(column, 10, 8);
        column.Rebuild();

        // The pinned group keeps 100. Below it come 100 - 20 = 80 and 80 - 10 = 70, above it 100 +
        // 5 = 105.
        Assert.Equal((70f, 80f, 100f, 105f), (first.Rect.Y, second.Rect.Y, pinned.Rect.Y, last.Rect.Y));
        column.Recycle();
    }

    [Fact]
    public void Shares_of_a_bar_fit_into_it()
    {
        // 1 of 1000 would be 0.001 but is raised to 0.02, the same as 20 of 1000.
        Assert.Equal((0.02f, 0.02f), (new HudBloodLogicData(1, 1000, 0, 0, false).BloodShare, MathF.Round(new HudBloodLogicData(20, 1000, 0, 0, false).BloodShare, 3)));
        var shielded = new HudBloodLogicData(80, 100, 40, 0, false);
        Assert.Equal((80 / 140f, 1f), (shielded.BloodShare, shielded.ShieldShare));
        Assert.Equal((0f, 0f), (new HudBloodLogicData(0, 0, 0, 0, false).BloodShare, new HudBloodLogicData(0, 0, 0, 0, false).ShieldShare));
    }

    [Fact]
    public void Numbers_are_split_without_loss_and_fill_free_places()
    {
        var left = 100_003L;
        // Each piece is taken from what is left, so the last, with pieces at 1, has to take the
        // whole rest.
        for (var pieces = 7; pieces > 0; pieces--)
            left -= HudNumberRender.PieceOf(left, pieces);
        Assert.Equal(0, left);
        Assert.Equal((99999, 99, 0), (HudComp.NinesOf(12345), HudComp.NinesOf(-40), HudComp.NinesOf(0)));

        var used = 0;
        for (var i = 0; i < 9; i++)
        {
            var cell = HudSpread.FreeCell(used);
            Assert.Equal(0, used >> cell & 1);
            used |= 1 << cell;
        }
        Assert.Equal(0b1_1111_1111, used);
    }

    /// <summary>
    /// A readable n=0 sets bit n: 1=0 and 3=0 give 2 + 8 = 10, while 2=1 sets none. In the last
    /// text only 2=0 counts, which gives 4.
    /// </summary>
    [Theory]
    [InlineData("1=0,2=1,3=0", 10)]
    [InlineData("", 0)]
    [InlineData("name=0,2=0,=,1=x,9", 4)]
    public void Choices_that_cannot_be_read_hide_nothing(string text, int hidden) => Assert.Equal(hidden, HudMgr.HiddenIn(text));

    [Fact]
    public void Texts_of_players_are_shown_as_they_stand()
    {
        // A backslash with n becomes a line break, a double backslash a single one, and the null
        // character goes; the bracketed part stays as text.
        Assert.Equal("a\nb\\c[2#255000000]", HudTextParse.Parse("a\\nb\\\\c\0[2#255000000]").ToString());
        Assert.Equal("abcde......", HudTextParse.Parse("abcdefg", 5).ToString());
        Assert.Equal("", HudTextParse.Parse(null).ToString());
    }

    static HudTextBaseEntry Add(HudLayoutGroups group, float width, float height)
    {
        var entry = group.CreateEntry<HudTextBaseEntry>();
        (entry.Width, entry.Height) = (width, height);
        return entry;
    }
}

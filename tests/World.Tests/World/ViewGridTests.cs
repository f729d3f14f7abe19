/*
 * Checks the grid that decides which cells are in view around a centre. Places are turned into
 * cell numbers, counted row by row, and Move collects the cells that come and go when the centre
 * changes. The last test walks the members of one cell while they change.
 */
using Orvex.ZGame;

namespace World.Tests;

public sealed class ViewGridTests
{
    // 21 columns and 13 rows.
    readonly ViewGrid grid = new(100, new(1000, 2000), new(1000, 600));
    readonly List<int> entered = [], left = [];

    /// <summary>
    /// The middle cell is 6 * 21 + 10 = 136 and reaches 50 metres to either side. (260, 120) is
    /// three columns and one row on: 136 + 3 + 21 = 160.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 136)]
    [InlineData(50, -50, 136)]     // the border belongs to the inner cell
    [InlineData(50.1f, 0, 137)]
    [InlineData(260, 120, 160)]
    [InlineData(250, 120, 159)]
    [InlineData(-260, -120, 112)]
    public void Each_place_has_its_cell(float x, float z, int cell) => Assert.Equal(cell, grid.IndexAt(new(1000 + x, 5, 2000 + z)));

    [Theory]
    [InlineData(136, 137, "117 138 159", "114 135 156")]
    [InlineData(136, 157, "177 178 179", "114 115 116")]
    [InlineData(0, 1, "2 23", "20")]    // past the border the next row begins
    [InlineData(136, 136, "", "")]
    public void Who_crosses_a_border_sees_three_cells_come_and_three_go(int from, int to, string expectedEntered, string expectedLeft)
    {
        Move(from);
        // The first move brings the whole view in, which is not of interest here. Nothing can have
        // left yet, so the other list needs no clearing.
        entered.Clear();
        Move(to);
        Assert.Equal((expectedEntered, expectedLeft), (string.Join(' ', entered.Order()), string.Join(' ', left.Order())));
        // The flag on each cell must agree with the list of cells in view.
        Assert.Equal(grid.InView.Count, grid.InView.Count(cell => cell.IsInView));
    }

    [Fact]
    public void Those_without_a_place_come_into_view_with_the_first_centre()
    {
        Move(136);
        Move(137);
        // The global cell enters with the first move and then stays, so it is found once after two
        // moves.
        Assert.Single(entered, ViewGrid.GlobalCell);
        Assert.DoesNotContain(ViewGrid.GlobalCell, left);
    }

    /// <summary>Those who come into view may bring others, or take them away.</summary>
    [Fact]
    public void A_cell_may_change_while_it_is_walked()
    {
        var cell = grid[5]!;
        for (var uuid = 1; uuid <= 4; uuid++)
            cell.Add(uuid);
        var called = new HashSet<long>();
        cell.ForEach(uuid =>
        {
            called.Add(uuid);
            cell.Remove(uuid);
            cell.Remove(2);
            cell.Add(uuid + 10);
        });
        // 2 is taken away by whoever comes first, so it may or may not have been called. The
        // others must be, though each removes itself and adds another.
        Assert.Superset(new HashSet<long> { 1, 3, 4 }, called);
        Assert.False(cell.Contains(2));
    }

    void Move(int to) => grid.MoveTo(to, cell => entered.Add(cell.Idx), cell => left.Add(cell.Idx));
}

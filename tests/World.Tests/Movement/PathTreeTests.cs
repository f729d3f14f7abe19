/*
 * Checks how a flat list of full names becomes a tree of path folders and back, how a new name
 * travels down that tree, and how curve paths are copied. Depth comes from the slashes in a full
 * name and the empty name is the root, so a list has to bring parents before children. The later
 * tests rent their elements, paths and points from shared pools through one helper.
 */
using DAraz.Pool;
using DAraz.Pool.Collections;
using Orvex.ZGame;
using VeltEngine;

namespace World.Tests.Movement;

using Element = TreeElement<PathItem>;

/// <summary>Paths as authors keep them: in folders, and laid over time.</summary>
public sealed class PathTreeTests
{
    [Fact]
    public void A_tree_is_stored_as_a_list()
    {
        var stored = new PathWayTreeElementAsset();
        // Depth first, each folder before what lies in it; TreeToList has to give back exactly
        // this order.
        var names = new[] { "", "roads", "roads/gate", "roads/ford", "walks" };
        foreach (var name in names)
            stored.PathWayDatas.Add(new() { FullName = name, IsRoot = name == "", IsFold = !name.Contains('/') });
        var root = PathWayTreeElementAsset.ListToTree(VeltObject.Instantiate(stored).PathWayDatas);
        Assert.Equal(["roads", "walks"], root.Children!.Select(child => child.Name));
        Assert.Equal(["gate", "ford"], root.Children![0].Children!.Select(child => child.Name));
        Assert.Same(root, root.Children[0].Parent);

        var list = new List<Element>();
        PathWayTreeElementAsset.TreeToList(root, list);
        Assert.Equal(names, list.Select(element => element.FullName));
    }

    /// <summary>
    /// Depth counts the slashes: roads has 0 and roads/old/gate has 2, so a folder is missing
    /// between them. The root lies above depth 0, which is why a list that begins with roads is
    /// refused.
    /// </summary>
    [Theory]
    [InlineData("Index 1 has depth 0 while index 2 has depth 2", "", "roads", "roads/old/gate")]
    [InlineData("Only the first item", "", "roads", "")]
    [InlineData("Depth is: 0", "roads")]
    [InlineData("count is 0")]
    public void A_list_that_is_no_tree_is_refused(string why, params string[] names) =>
        Assert.Contains(why, Assert.Throws<ArgumentException>(() => PathWayTreeElementAsset.ListToTree([.. names.Select(name => new Element { FullName = name })])).Message);

    [Fact]
    public void What_lies_in_a_folder_is_named_after_it()
    {
        var (folder, gate) = (Rent<Element>(), Rent<Element>());
        (folder.IsFold, folder.FullName, folder.Children) = (true, "roads", ZList<Element>.Rent());
        (gate.FullName, gate.Data, gate.Parent) = ("roads/gate", Rent<ZBulletPathItem>(), folder);
        folder.Children.Add(gate);
        // The folder's new name makes the gate ways/gate, and its own new name then makes it
        // ways/ford, in the element and in its data alike. One slash gives depth 1.
        folder.Name = "ways";
        gate.Name = "ford";
        Assert.Equal(("ways/ford", "ways/ford", 1), (gate.FullName, gate.Data.FullName, gate.Depth));

        var copy = folder.Clone("old/ways", null);
        Assert.Equal(("old/ways/ford", 2), (copy.Children![0].Data!.FullName, copy.Children[0].Depth));
        Assert.NotSame(gate.Data, copy.Children[0].Data);
        // Who gives a path back keeps the folder that it was in.
        gate.Recycle();
        Assert.Equal("ways", folder.FullName);
    }

    [Fact]
    public void A_point_is_copied_for_what_comes_after_it_and_a_path_as_it_is()
    {
        var (path, point) = (Rent<ZCurvePathItem>(), Rent<ZCurvePathPoint>());
        (point.Position, point.InTangent, point.Time) = (new(1, 2, 3), new(0.5f, 0, -1), 2);
        Assert.Equal(new Vector3(1.5f, 2, 2), point.InTangentPos);
        point.OutTangentPos = new(2, 2, 2);
        Assert.Equal(new Vector3(1, 0, -1), point.OutTangent);
        // A point cloned alone comes 0.1 later, at 2.1 instead of 2, while the path cloned below
        // keeps the times of its points.
        Assert.Equal(2.1f, point.Clone().Z.Time);

        path.Points.Add(point);
        var copy = path.Clone();
        var copied = (ZCurvePathPoint)copy.Points[0];
        Assert.Equal((point.X, point.Y, point.Z), (copied.X, copied.Y, copied.Z));
        Assert.NotSame(path.Curve, copy.Curve);
        path.Recycle();
        copy.Recycle();
    }

    static T Rent<T>() where T : class, IObjPooled, new() => ZObjectPool<T>.Shared.Rent();
}

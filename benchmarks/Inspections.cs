/*
 * Measures two views of a running game: character data as JSON, and a debug window of changing
 * numbers. CharacterData fills a bag, wraps the character in a ContainerItemData and compares its
 * own JSON writer with Tree, which builds the same document through Wrap and Part. Windows has
 * NumberWindow redraw its labels, against as many SdfText objects that get new texts.
 */
using Newtonsoft.Json.Linq;
using Orvex.ContainerTool;
using VeltEngine;
using VeltEngine.Sdft;
using VeltEngine.UI.Immediate;
using Zproto;

namespace Benchmarks;

/// <summary>What tools see of a running game.</summary>
static class Inspections
{
    const int Items = 300, Rows = 80;

    /// <summary>A character with a full bag, as it goes to a tool with each change.</summary>
    [Measure("tools/json")]
    public static Result CharacterData()
    {
        var data = CharSerialize.Rent();
        data.ItemPackage = ItemPackage.Rent();
        var bag = data.ItemPackage.Packages[1] = Package.Rent();
        for (var i = 0; i < Items; i++)
        {
            // The counts run from 0 to 8, so items with a count of zero are among them.
            var item = bag.Items[i] = Item.Rent();
            (item.Uuid, item.ConfigId, item.Count) = (i, 1000 + i, i % 9);
            for (var gene = 0; gene < 5; gene++)
                item.GeneSequence[gene] = i * gene;
        }
        var root = new ContainerItemData("root", null, data);
        var text = root.DeserilaizeDataToJson();
        // Compared as parsed trees, so spacing does not matter. This must hold before timing, or
        // the two sides would do different work.
        Assert.True(JToken.DeepEquals(JObject.Parse(text), Tree(root)), "both write the same");
        return Result.Compare(() => root.DeserilaizeDataToJson(), () =>
        {
            // Reads the data anew, as the peer would otherwise only write out a tree that was
            // already there.
            root.DeserilaizeData();
            Tree(root).ToString(Newtonsoft.Json.Formatting.None);
        }, 1);
    }

    /// <summary>A window full of numbers that change in every frame, against as many texts of the interface.</summary>
    [Measure("tools/windows")]
    public static Result Windows()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        Screen.SetResolution(1920, 1080, false);
        var font = new FontAsset { Name = "letters", SourceFont = new("letters", File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "letters.ttc"))) };
        var window = new Scenode("window").AddComponent<NumberWindow>();
        window.Font = font;
        var canvas = new Scenode("canvas", typeof(Canvas));
        var texts = new SdfText[Rows];
        for (var i = 0; i < Rows; i++)
        {
            var row = new Scenode($"row {i}", typeof(RectTransform), typeof(SdfText));
            row.Transform.SetParent(canvas.Transform, false);
            ((RectTransform)row.Transform).AnchoredPosition = new Vector2(0, i * 12 - 500);
            (texts[i] = row.GetComponent<SdfText>()!).Font = font;
        }
        // Made ahead, so the peer does not pay for putting its texts together; the window formats
        // its labels while it draws.
        string[][] words = [.. Enumerable.Range(0, 10).Select(frame => Enumerable.Range(0, Rows).Select(i => $"Row {i} {frame}").ToArray())];
        EngineHost.Step(0.02f);
        var drawn = VeltObject.FindFirst<GuiCanvas>()!;
        return Result.Compare(() =>
        {
            // The loop counts in the window's own field, which OnGui prints, so each pass shows
            // other numbers.
            for (window.Frame = 0; window.Frame < words.Length; window.Frame++)
            {
                // A changed Frame tells the canvas nothing, so it is marked by hand to be built
                // again.
                drawn.SetVerticesDirty();
                Canvas.ForceUpdateCanvases();
            }
        }, () =>
        {
            foreach (var frame in words)
            {
                for (var i = 0; i < Rows; i++)
                    texts[i].text = frame[i];
                Canvas.ForceUpdateCanvases();
            }
        }, words.Length);
    }

    sealed class NumberWindow : GuiBehaviour
    {
        public FontAsset? Font;
        public int Frame;

        /// <summary>
        /// The area stays open until the method returns, so that all labels fall into it.
        /// </summary>
        protected internal override void OnGui(Gui gui)
        {
            gui.Skin.Font = Font;
            using var area = gui.Area(new Rect(0, 0, 600, 1080), gui.Skin.Window);
            for (var i = 0; i < Rows; i++)
                gui.Label($"Row {i} {Frame}", null, 0, 9);
        }
    }

    /// <summary>
    /// The root itself gets no name: its items become the properties of the document.
    /// </summary>
    static JObject Tree(ContainerItemData root)
    {
        var tree = new JObject();
        foreach (var item in root.Items)
            tree.Add(item.Name, Wrap(item));
        return tree;
    }

    /// <summary>
    /// Something without items is taken as a value, even if it is an empty list. A value Count of 3
    /// becomes {"Count":"3"}, a Repeat becomes {"List":[...]}, and anything else an object with a
    /// property per item.
    /// </summary>
    static JObject Wrap(ContainerItemData data) =>
        data.Items.Count == 0 ? new(new JProperty(data.Name, data.ValueText))
        : data.ContainerItemType == EContainerItemType.Repeat ? new(new JProperty("List", new JArray(data.Items.Select(Part))))
        : new(data.Items.Select(item => new JProperty(item.Name, Part(item))));

    /// <summary>
    /// Inside a container the name is already given by the property, or not needed in a list, so a
    /// value is its bare text here.
    /// </summary>
    static JToken Part(ContainerItemData data) => data.Items.Count == 0 ? new JValue(data.ValueText) : Wrap(data);
}

using Newtonsoft.Json.Linq;
using Orvex.ContainerTool;
using Zproto;

namespace Benchmarks;

/// <summary>What tools see of a running game.</summary>
static class Inspections
{
    const int Items = 300;

    /// <summary>A character with a full bag, as it goes to a tool with each change.</summary>
    [Measure("tools/json")]
    public static Result CharacterData()
    {
        var data = CharSerialize.Rent();
        data.ItemPackage = ItemPackage.Rent();
        var bag = data.ItemPackage.Packages[1] = Package.Rent();
        for (var i = 0; i < Items; i++)
        {
            var item = bag.Items[i] = Item.Rent();
            (item.Uuid, item.ConfigId, item.Count) = (i, 1000 + i, i % 9);
            for (var gene = 0; gene < 5; gene++)
                item.GeneSequence[gene] = i * gene;
        }
        var root = new ContainerItemData("root", null, data);
        var text = root.DeserilaizeDataToJson();
        Assert.True(JToken.DeepEquals(JObject.Parse(text), Tree(root)), "both write the same");
        return Result.Compare(() => root.DeserilaizeDataToJson(), () =>
        {
            root.DeserilaizeData();
            Tree(root).ToString(Newtonsoft.Json.Formatting.None);
        }, 1);
    }

    static JObject Tree(ContainerItemData root)
    {
        var tree = new JObject();
        foreach (var item in root.Items)
            tree.Add(item.Name, Wrap(item));
        return tree;
    }

    static JObject Wrap(ContainerItemData data) =>
        data.Items.Count == 0 ? new(new JProperty(data.Name, data.ValueText))
        : data.ContainerItemType == EContainerItemType.Repeat ? new(new JProperty("List", new JArray(data.Items.Select(Part))))
        : new(data.Items.Select(item => new JProperty(item.Name, Part(item))));

    static JToken Part(ContainerItemData data) => data.Items.Count == 0 ? new JValue(data.ValueText) : Wrap(data);
}

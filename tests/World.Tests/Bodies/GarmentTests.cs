/*
 * Checks how the lengths and widths of a top and gloves decide which arm bone is flattened and
 * what the material is told to clip. The theory writes its numbers into a FashionTable, loads it,
 * and gives the model fresh transforms under four bone names. DiePiercingComp.Refresh then does
 * the work, and the test reads the outcome from the bone scales and from the _Diepiercing vector
 * of the combined renderer.
 */
using Data.Tests;
using Halvor;
using Halvor.Table;
using Orvex;
using Orvex.ZGame;
using VeltEngine;
using static Orvex.ZGame.EAttrModelType;

namespace World.Tests.Bodies;

/// <summary>Garments of different length and width, one above the other.</summary>
public class GarmentTests
{
    const int Woman = 2, Top = 1, Gloves = 2, Pants = 3, Shoes = 4;

    /// <summary>
    /// A flattened bone keeps its length along x and loses its thickness in y and z.
    /// </summary>
    static readonly Vector3 collapsed = new(1, 0, 0);

    /// <param name="top">how far it reaches along the arm, and how wide it is there</param>
    [Theory]
    [InlineData(new[] { 4, 3 }, new[] { 1, 2 }, "", 0f, 0.52f)]                      // a wide sleeve
    [InlineData(new[] { 3, 2 }, new[] { 1, 3 }, "CRT_L_ForeArm_UPPER1", 0.72f, 0f)]  // long gloves over a narrow one
    [InlineData(new[] { 0, 2 }, new[] { 5, 3 }, "", 0f, 0f)]
    public void What_lies_below_is_clipped(int[] top, int[] gloves, string bone, float x, float y) => BodyStage.Run(stage =>
    {
        // The second case, for example, becomes a top with ArmLength 3 and ArmWidth 2 and gloves
        // with 2 and 3. The table has to be written before InitTable reads it.
        new TableFiles().Add("FashionTable", $$"""
            [{ "Id": {{Top}}, "ArmLength": {{top[0]}}, "ArmWidth": {{top[1]}} }, { "Id": {{Gloves}}, "ArmLength": {{gloves[0]}}, "ArmWidth": {{gloves[1]}} },
            { "Id": {{Pants}} }, { "Id": {{Shoes}}, "LegLength": 5, "LegWidth": 1 }]
            """);
        ZAllTable.InitTable<int, FashionTableBase>();
        var model = stage.Add(Woman);
        var collect = ((ModelGoComp)model.ModelGoComp!).Body!.ZTransCollect!;
        foreach (var name in new[] { "CRT_L_ForeArm_UPPER1", "CRT_L_ForeArm_UPPER2", "CRT_L_ForeArm_UPPER3", "CRT_L_Arm_UPPER" })
            collect.HumanTransDict[name] = new Scenode(name).Transform;
        var garments = model.GetZModelComp<DiePiercingComp>()!;
        garments.Refresh(Top, Gloves, 0, 0);
        // The comparison is exact, so in the second case UPPER1 is flattened and the three other
        // bones must have kept their scale.
        Assert.Equal(bone, string.Join(' ', collect.HumanTransDict.Where(entry => entry.Value.LocalScale == collapsed).Select(entry => entry.Key)));
        Assert.Equal(new Vector4(x, y, 0, 0), Clip());

        // A suit is one piece: nothing lies below it.
        model.SetAttr(EModelCombineType, (int)ECombineType.Suit);
        // The second Refresh has to undo the first: in the second case UPPER1 was flattened and
        // must have its thickness back.
        garments.Refresh(Top, Gloves, 0, 0);
        Assert.DoesNotContain(collect.HumanTransDict.Values, transform => transform.LocalScale == collapsed);
        Assert.Equal(default, Clip());

        Vector4 Clip() => model.RenderComp!.Renderers[(int)EModelRenderPart.Combine]!.RenderSharedMaterial!.GetVector(Shader.PropertyId("_Diepiercing"));
    });
}

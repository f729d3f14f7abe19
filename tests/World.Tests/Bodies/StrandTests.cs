/*
 * Hangs a strand of two nodes in a steady sideways force and checks where its tip comes to rest
 * and which colliders hold it off. The same content is run as an ordinary object and as an entity
 * model, and both have to agree. Further tests cover stopped time, a body that is switched off for
 * a while, and colliders lent by another body. Apply has to come before the frames are stepped,
 * and the places are read only after hundreds of frames, when the strand has settled.
 */
using DAraz;
using Engine.Tests.Content;
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Entities;

namespace World.Tests.Bodies;

public class StrandTests
{
    /// <summary>A strand is blown to the side, where the last of many balls stands in its way.</summary>
    [Theory]
    [InlineData("", true)]
    [InlineData(", 'm_Colliders': ['#ball', '#body.DynamicBoneCollider']", true)]
    [InlineData(", 'm_Colliders': ['#body.DynamicBoneCollider']", false)]
    [InlineData(", 'm_Radius': 0.3, 'm_RadiusDistrib': [[0, 1, -1, -1], [1, 0, -1, -1]]", true)]   // thick at the root alone
    public void Hair_keeps_off_the_shapes_that_it_names_on_bodies_of_both_kinds(string named, bool isHeld)
    {
        // The body carries 13 colliders: the first at x -0.35, away from the wind, and numbers 2
        // to 13 far below the strand. Only the ball is in the way, so naming the body's collider
        // alone lets the strand pass, while naming none still finds the ball. The JSON is written
        // with single quotes, which are swapped at the end, after the case's own text has been put
        // in.
        using var content = new ContentFolder(("assets/strand.tmplet.json", $$"""
            { 'name': 'body',
              'components': {
                'ZTransCollect': {}, 'ZDynamicBone': {}, 'DynamicBoneCollider': { 'm_Center': [-0.35, 0.65, 0], 'm_Radius': 0.1 },
                {{string.Concat(Enumerable.Range(2, 12).Select(i => $"'DynamicBoneCollider {i}': {{ 'm_Center': [0, -{i}, 0], 'm_Radius': 0.1 }},"))}}
                'DynamicBoneJob': { 'm_Root': '#strand', 'm_Force': [0.001, 0, 0], 'm_Elasticity': 0, 'm_Stiffness': 0{{named}} }
              },
              'children': [
                { 'name': 'strand', 'position': [0, 1, 0], 'children': [{ 'name': 'tip', 'position': [0, -0.5, 0] }] },
                { 'name': 'ball', 'position': [0.35, 0.65, 0], 'components': { 'DynamicBoneCollider': { 'm_Radius': 0.1 } } }
              ] }
            """.Replace('\'', '"')));
        content.Open();
        var body = VeltObject.Instantiate(content.Load<Scenode>("strand")!);
        body.GetComponent<ZDynamicBone>()!.Apply(true);

        using var world = EntityWorld.CreateDefault("GameWorld");
        ECSModelResourceManager.Init(world);
        // The rig, controller and bone data are registered under one name, which CreateECSModel is
        // then given.
        Assert.True(ECSModelResourceManager.registerRigAsset("strand", BytesOf("rig")) && ECSModelResourceManager.registerCtrlAsset("strand", BytesOf("ctrl"))
            && ECSModelResourceManager.registerDynamicBoneAsset("strand", BytesOf("dynamicbone")));
        var crowd = ECSModelResourceManager.CreateECSModel("strand", false, ZCancelSource.Rent()).AsTask().Result;
        BoneTransformBinder tip = default;
        Assert.True(ECSModelResourceManager.TryBindTransform(crowd, "tip", ref tip));
        ECSModelResourceManager.SetSwitchEnable(crowd, ECSModelSwitchData.ESwitch.DynamicBone, true);
        // Five seconds at 60 frames a second move both bodies together.
        for (var frame = 0; frame < 300; frame++)
            EngineHost.Step(1 / 60f);
        // Both places are copied out before UnInit takes the entity models down.
        var places = new[] { body.Transform.Find("strand/tip")!.Position, tip.Position };
        ECSModelResourceManager.UnInit();
        // The strand is 0.5 long, so blown out freely its tip nears x 0.5. The ball's centre is
        // about 0.495 from the root, right on the path of the tip, and its near side at 0.35 - 0.1
        // = 0.25 stops the strand.
        Assert.All(places, place => Assert.InRange(place.X, isHeld ? 0.2f : 0.45f, isHeld ? 0.35f : 0.51f));

        byte[] BytesOf(string part) => content.Load<LoadedText>($"bin/ecs/{part}/strand")!.Bytes;
    }

    [Fact]
    public void Hair_in_the_wind_stays_there_while_time_stands_still_and_goes_there_again_once_it_is_seen()
    {
        using var content = new ContentFolder(("assets/strand.tmplet.json", """
            { "name": "body",
              "components": { "ZDynamicBone": {}, "DynamicBoneJob": { "m_Root": "#strand", "m_Force": [0.001, 0, 0], "m_Elasticity": 0, "m_Stiffness": 0 } },
              "children": [{ "name": "strand", "children": [{ "name": "tip", "position": [0, -0.5, 0] }] }] }
            """));
        content.Open();
        var body = VeltObject.Instantiate(content.Load<Scenode>("strand")!);
        var tip = body.Transform.Find("strand/tip")!;
        body.GetComponent<ZDynamicBone>()!.Apply(true);
        Pass(300);
        // One frame without any time passing must neither throw the strand back nor spoil its
        // position. The range is checked straight after it, with no frames to recover in.
        Time.TimeScale = 0;
        Pass(1);
        Time.TimeScale = 1;
        Assert.InRange(tip.Position.X, 0.45f, 0.51f);
        // After a frame spent inactive the strand gets 300 frames again, so it may start afresh
        // but has to reach the same place.
        body.SetActive(false);
        Pass(1);
        body.SetActive(true);
        Pass(300);
        Assert.InRange(tip.Position.X, 0.45f, 0.51f);

        static void Pass(int frames)
        {
            for (var frame = 0; frame < frames; frame++)
                EngineHost.Step(1 / 60f);
        }
    }

    [Theory]
    [InlineData("braid", "shoulder")]
    [InlineData("strand", "arm")]
    public void Who_wears_hair_holds_it_off_by_names_of_its_own_or_those_of_bones(string chain, string shape)
    {
        // The two dictionaries give the chain the name braid and the collider the name shoulder.
        // The nodes themselves are called strand and arm, and either pair has to lead to the same
        // chain and collider.
        using var content = new ContentFolder(("assets/wearer.tmplet.json", """
            { "name": "body",
              "components": {
                "ZDynamicBone": { "DynamicBoneJobsDict": { "braid": "#body.DynamicBoneJob" }, "DynamicBoneColliderDict": { "shoulder": "#arm.DynamicBoneCollider" } },
                "DynamicBoneJob": { "m_Root": "#strand" }
              },
              "children": [{ "name": "strand" }, { "name": "arm", "components": { "DynamicBoneCollider": {} } }] }
            """));
        content.Open();
        var (hair, wearer) = (Make(), Make());
        // The chain is looked up on the hair and the shape on the wearer. No chain is called
        // sleeve, and that entry must add nothing: the chain ends up with the hair's own collider,
        // then the wearer's.
        hair.SetCollider(true, wearer, new() { [chain] = [shape], ["sleeve"] = [shape] });
        Assert.Equal([hair, wearer], hair.Chains[0].Colliders.Select(each => each.GetComponentInParent<ZDynamicBone>()!));

        ZDynamicBone Make() => VeltObject.Instantiate(content.Load<Scenode>("wearer")!).GetComponent<ZDynamicBone>()!;
    }
}

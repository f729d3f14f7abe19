/*
 * Checks faces through the bones of the head and the mouth shapes that components report. Run adds
 * a global table and the battle data to a stage before each test that needs them. The smile and
 * the lips are followed frame by frame with Pass, since they depend on time. The lips are compared
 * with the voice's own record, which ShapeAt reads separately from the game's code.
 */
using Cutscene;
using Data.Tests;
using Halvor;
using Halvor.Table;
using Orvex.Util;
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;

namespace World.Tests.Bodies;

/// <summary>Faces that people make, and mouths that speak, with the emotes of the game.</summary>
public class EmoteTests
{
    const int Woman = 2, Gardener = 7, Smile = 1, Talk = 4, Unknown = 98;

    [Fact]
    public void A_smile_lasts_as_long_as_it_is_meant_to_and_eyes_blink_again() => Run(stage =>
    {
        var model = stage.Add(Woman);
        var (corner, middle) = (Face(model, "L_Mouth_J"), Face(model, "Mouth_J"));
        // The face at rest, read before the smile, is the measure for both the change and the
        // return.
        var (still, width) = (corner.LocalPosition, middle.LocalScale.Y);
        model.SetAttrEmoteInfo(Smile, 1);
        stage.Pass(0.6f);
        Assert.True(corner.LocalPosition.Y > still.Y + 0.003f && middle.LocalScale.Y > 2 * width);
        stage.Pass(1);
        // By now 1.6 seconds have passed for a smile of one second. Only the current values are
        // rounded, so this relies on rest values with no more than three decimals.
        Assert.Equal((still.Y, width, 0), (MathF.Round(corner.LocalPosition.Y, 3), MathF.Round(middle.LocalScale.Y, 3), model.GetAttrEmoteInfoEmoteId()));

        // One that nobody knows must not hold the eyes open.
        var errors = LoggedErrors.During(() =>
        {
            model.SetAttrEmoteInfo(Unknown);
            stage.Pass(0.1f);
        });
        Assert.Contains("id:98", Assert.Single(errors));
        Assert.Equal(0, model.GetAttrEmoteInfoEmoteId());
        var eye = Face(model, "L_Eye_J");
        var wasShut = false;
        // Nine seconds of updates, in which a single frame with the eye below 0.3 of its height is
        // enough.
        for (var i = 0; i < 90; i++)
        {
            stage.Step();
            wasShut |= eye.LocalScale.Y < 0.3f;
        }
        Assert.True(wasShut);
    });

    [Fact]
    public void Lips_follow_the_voice_and_end_shut() => Run(stage =>
    {
        var model = stage.Add(Gardener);
        var lips = stage.Load<LoadedText>("bin/lipsync/en/9101").Bytes;
        model.SetAttrEmoteInfo(Talk, dialogMode: true);
        model.SetAttrLipData(bakeDataAddr: "9101");
        // One frame lets the game take up the new lip data before its start time is read.
        stage.Pass(1 / 60f);
        var start = model.PureComponents.Get<ModelAttrLipDataComponent>().StartTime;
        var (shapes, misses) = (new HashSet<int>(), 0);
        stage.Pass(4.1f, () =>
        {
            // A frame is a miss when the shape shown fits neither this moment nor 0.02 seconds
            // before, a little more than one frame. The first 0.1 seconds are not judged.
            var (now, shown) = ((float)(ZTimeUtils.FrameTime - start), (int)model.PureComponents.Get<ModelAttrEmoteInfoComponent>().LastActorMouthType);
            shapes.Add(shown);
            // What is right a frame earlier or later is in time.
            misses += shown == ShapeAt(lips, now) || shown == ShapeAt(lips, now - 0.02f) || now < 0.1f ? 0 : 1;
        });
        Assert.Equal((3, 0), (shapes.Count, misses));
        stage.Pass(0.5f);
        Assert.Equal(ActorMouthType.Close, model.PureComponents.Get<ModelAttrEmoteInfoComponent>().LastActorMouthType);
        Assert.False(model.PureComponents.Get<ModelAttrLipDataComponent>().OpenMouthAuto);

        // A word without a record of its voice ends shut too, and a missing record is no reason to gape.
        model.SetAttrLipData(0.3f);
        stage.Pass(1.2f);
        Assert.False(model.PureComponents.Get<ModelAttrLipDataComponent>().OpenMouthAuto);
        Assert.Contains("addr:none", Assert.Single(LoggedErrors.During(() =>
        {
            model.SetAttrLipData(bakeDataAddr: "none");
            stage.Pass(0.3f);
        })));
        Assert.Equal(ActorMouthType.Close, model.PureComponents.Get<ModelAttrEmoteInfoComponent>().LastActorMouthType);

        // Times that are none come at once, and hold no mouth open.
        var voice = lips.ToArray();
        // A record is five bytes: a big-endian float for the time and one byte for the shape. Only
        // the times are overwritten, in the loaded bytes themselves, so the game meets them when
        // it plays this voice again.
        for (var at = 0; at + 5 <= lips.Length; at += 5)
            System.Buffers.Binary.BinaryPrimitives.WriteSingleBigEndian(lips.AsSpan(at), float.NaN);
        model.SetAttrEmoteInfo(Talk, -1, dialogMode: true);
        model.SetAttrLipData(bakeDataAddr: "9101");
        stage.Step();
        stage.Step();
        stage.Until(() => !model.PureComponents.Get<ModelAttrLipDataComponent>().OpenMouthAuto);
        // Puts the saved bytes back, as the loaded asset may be handed out again.
        voice.CopyTo(lips, 0);
    });

    /// <summary>
    /// The offset is added to the time: 0.7 with 2.4 gives the same as 3.1 alone. Around that
    /// moment the type goes from 1 to 2 and back to 1, and at 2.9 it is still 0.
    /// </summary>
    [Theory]
    [InlineData(2.9f, 0, 0)]
    [InlineData(3.05f, 0, 1)]
    [InlineData(3.1f, 0, 2)]
    [InlineData(3.15f, 0, 1)]
    [InlineData(0.7f, 2.4f, 2)]
    public void Eyes_blink_for_a_moment(float time, float offset, int expected) => Assert.Equal(expected, EmoteUtil.GetEyeAutoType(time, offset));

    static void Run(Action<BodyStage> test) => BodyStage.Run(stage =>
    {
        // The table has to be there before Initialize on the next line, which reads from it.
        new TableFiles().Add("GlobalTable", """{ "LipLang": ["en"], "CharStandardScale": [[0.88, 1, 1.12], [0.88, 1, 1.12]], "CharWeaponScaleRange": [[0.9, 1.2], [0.8, 1.2]] }""");
        ZGlobalMgr<Global>.Instance.Initialize();
        GameFiles.Source = new Inputs.PackedFiles();
        stage.Finish(ZBattleDataMgr.Instance.InitAsync());
        test(stage);
        ZBattleDataMgr.Instance.UnInit();
    });

    static Transform Face(ZModel model, string bone) => ((ZModelScenode)model.HeadComp!.HeadScenode!).UGo!.Transform.Find("face/" + bone)!;

    /// <summary>
    /// Gives the shape of the last record that has begun, and 0 before the first. With records at
    /// 0.1 for shape 2 and 0.5 for shape 1, a time of 0.3 gives 2. The search stops at the first
    /// later record, so the times must ascend.
    /// </summary>
    static int ShapeAt(byte[] lips, float time)
    {
        var shape = 0;
        for (var at = 0; at < lips.Length && System.Buffers.Binary.BinaryPrimitives.ReadSingleBigEndian(lips.AsSpan(at)) <= time; at += 5)
            shape = lips[at + 4];
        return shape;
    }
}

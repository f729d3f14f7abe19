/*
 * Gives a body two skill clips of its own and a temporary one, preloads both lists and checks
 * which of them it holds.
 */
using DAraz.Pool.Collections;
using Orvex.ZGame;
using static Orvex.ZGame.EAttrModelType;

namespace World.Tests.Bodies;

/// <summary>Clips that a body keeps ready for its skills.</summary>
public class SkillClipTests
{
    const int Man = 1;

    [Fact]
    public void Clips_for_a_while_go_before_those_of_its_own_skills() => BodyStage.Run(stage =>
    {
        var model = stage.Add(Man);
        var body = (AnimComp)model.AnimComp!;
        SetList(EModelSkillAnimClips, "characters/skeleton/attack_1", "characters/skeleton/attack_2");
        SetList(EModelTempSkillAnimClips, "characters/skeleton/attack_3");
        // The body loads them by itself, too.
        stage.Pass(1);
        // Both loads are started before either is waited for, so they overlap. The expected (0, 1)
        // means that the temporary clip stays and neither of the body's own does.
        var (own, temporary) = (body.PreLoadSkillClips().AsTask(), body.PreLoadSkillClips(true).AsTask());
        stage.Until(() => own.IsCompleted && temporary.IsCompleted);
        Assert.Equal((0, 1), body.SkillClips);

        void SetList(EAttrModelType type, params ReadOnlySpan<string> names)
        {
            var list = ZList<string>.Rent();
            foreach (var name in names)
                list.Add(name);
            model.SetAttr(type, list);
            list.Recycle();
        }
    });
}

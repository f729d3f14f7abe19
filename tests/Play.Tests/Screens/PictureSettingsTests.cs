/*
 * Sets picture options through the Lua rows of settings.picture, or on QualityGradeSetting
 * directly, and reads back what the game made of them. Grades, effect limits and listeners are
 * shared by the whole running game, so the quality grade is noted before a test and put back after
 * it. A new quality is applied some frames after it was chosen, which is why tests wait for it,
 * while effect limits are read right after the choice.
 */
using System.Text.Json;
using Orvex.Core;
using Orvex.Define;
using Orvex.Utility;
using Orvex.Utility.Quality;
using Orvex.ZEffect;
using static Play.Tests.Scripts;

namespace Play.Tests.Screens;

[Collection(nameof(RunningGame))]
public sealed class PictureSettingsTests(RunningGame game) : IDisposable
{
    /// <summary>
    /// Taken while the instance is made, before a test body can change the grade.
    /// </summary>
    readonly EQualityGrade before = QualityGradeSetting.QualityGrade;

    public void Dispose() => QualityGradeSetting.QualityGrade = before;

    [Fact]
    public void Each_part_of_the_picture_can_be_chosen()
    {
        // Rows count from the one after SettingsDetails, since isPart is set at the end of a turn.
        // A switch is negated, a range gets 70, and a choice moves on by before % n + 1: of three,
        // 2 becomes 3 and 3 becomes 1. The answer is the number of rows that didn't keep the new
        // value, followed by their names, so "0" means that all did.
        var wrong = Eval<string>("""
            local wrong, isPart = {}, false
            for _, row in ipairs(require('settings.picture').rows) do
                if isPart then
                    local before = row.get()
                    local other = row.range and 70 or before
                    if row.switch then other = not before elseif row.choices then other = before % #row.choices() + 1 end
                    row.set(other)
                    if row.get() ~= other then table.insert(wrong, row.name) end
                    row.set(before)
                end
                isPart = isPart or row.title == "SettingsDetails"
            end
            return #wrong .. table.concat(wrong, " ")
            """);
        // The values were put back, yet the grade is custom: touching a single part is enough.
        Assert.Equal(("0", EQualityGrade.ECustom), (wrong, QualityGradeSetting.QualityGrade));
    }

    [Fact]
    public void Another_quality_comes_after_the_player_was_told_to_wait()
    {
        // Must differ from the present grade, or the wait would end at its first look with isTold
        // still false.
        var wanted = before == EQualityGrade.EMiddle ? EQualityGrade.ELow : EQualityGrade.EMiddle;
        Choose("SettingsQuality", (int)wanted);
        var isTold = false;
        game.Until(() =>
        {
            // Asked before the window is, so isTold keeps what the last look before the change
            // saw. A window that came only with the new grade would not count.
            if (QualityGradeSetting.QualityGrade == wanted)
                return true;
            isTold = Eval<bool>("return Z.UIMgr.open.waiting ~= nil and Z.UIMgr.open.waiting.isReady == true");
            return false;
        });
        Assert.True(isTold);
        game.Until(() => !Eval<bool>("return Z.UIMgr:IsActive('waiting')"));
    }

    [Fact]
    public void Effects_are_as_rich_as_the_player_wants_them()
    {
        Choose("SettingsSkillEffects", (int)EEffectDetailGrade.EVeryHigh);
        // At the highest choice others get one step less than oneself; at the low one below, both
        // are at the bottom.
        Assert.Equal((EEffectLod.EHigh, EEffectLod.EMedium), Richest());
        Choose("SettingsSkillEffects", (int)EEffectDetailGrade.ELow);
        Assert.Equal((EEffectLod.EVeryLow, EEffectLod.EVeryLow), Richest());
        Choose("SettingsQuality", (int)EQualityGrade.EHigh);
        game.Until(() => QualityGradeSetting.QualityGrade == EQualityGrade.EHigh);
        // A whole quality grade brings its own effect limits and replaces the low ones chosen
        // before.
        Assert.Equal((EEffectLod.EMedium, EEffectLod.ELow), Richest());

        // One's own, and those of somebody unknown.
        static (EEffectLod, EEffectLod) Richest() =>
            (ZEffectManager.Instance.GetEffectLimitGradeByUuid(Orvex.ZGame.ZEntityMgr.Instance.PlayerUuid, false, 0), ZEffectManager.Instance.GetEffectLimitGradeByUuid(-1, false, 0));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_cannot_be_read_or_applied_gives_way_to_the_recommended_grade(bool isReadable)
    {
        // Only this limit is refused, so the recommended grade can still set its own while the
        // listener is there.
        const int refused = 77;
        // Makes an effect choice first, so the last check also covers what such a choice stores on
        // the device.
        Choose("SettingsSkillEffects", (int)EEffectDetailGrade.EVeryHigh);
        QualityListeners.CharLimit += Refuse;
        try
        {
            var stored = JsonSerializer.Serialize(QualityGradeSetting.Current with { charLimit = refused }, QualityDataJson.Default.QualityData);
            // Without its first character, the opening brace, the text is no JSON and reading
            // fails. The whole text is read, and then the listener throws while the limit is
            // applied. Both ways must end at the recommended grade.
            QualityGradeSetting.Restore(EQualityGrade.ECustom, isReadable ? stored : stored[1..]);
        }
        finally
        {
            // The event is static: left there, the listener would go on hearing changes made by
            // other tests.
            QualityListeners.CharLimit -= Refuse;
        }
        Assert.Equal(QualityGradeSetting.RecommendGrade, QualityGradeSetting.QualityGrade);
        Assert.NotEqual(refused, QualityGradeSetting.CharLimit);
        Assert.DoesNotContain(StringConstDefine.EFFECT_GRADE_LIMIT_SET, key => LocalUserDataManager.Contains(LocalUserDataManager.LocalUserDataType.Device, key));

        static void Refuse(int limit)
        {
            if (limit == refused)
                throw new InvalidOperationException("too many");
        }
    }

    [Fact]
    public void Whoever_wants_another_makers_enlarger_gets_the_one_that_is_there()
    {
        QualityGradeSetting.UpScaleGrade = EUpScaleGrade.EDLSS;
        // The setter may put another value in place, so what is read need not be what was written.
        Assert.Equal(EUpScaleGrade.EFSR3, QualityGradeSetting.UpScaleGrade);
    }

    /// <summary>
    /// Choices of a row are counted from one, so the enum value 0 is set as 1.
    /// </summary>
    static void Choose(string name, int grade) => Run($"for _, row in ipairs(require('settings.picture').rows) do if row.name == '{name}' then row.set({grade + 1}) end end");
}

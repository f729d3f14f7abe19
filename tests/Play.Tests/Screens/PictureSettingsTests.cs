using Orvex.Utility.Quality;
using static Play.Tests.Scripts;

namespace Play.Tests.Screens;

[Collection(nameof(RunningGame))]
public sealed class PictureSettingsTests(RunningGame game) : IDisposable
{
    readonly EQualityGrade before = QualityGradeSetting.QualityGrade;

    public void Dispose() => QualityGradeSetting.QualityGrade = before;

    [Fact]
    public void Each_part_of_the_picture_can_be_chosen()
    {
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
        Assert.Equal(("0", EQualityGrade.ECustom), (wrong, QualityGradeSetting.QualityGrade));
    }

    [Fact]
    public void Another_quality_comes_after_the_player_was_told_to_wait()
    {
        var wanted = before == EQualityGrade.EMiddle ? EQualityGrade.ELow : EQualityGrade.EMiddle;
        Run($"for _, row in ipairs(require('settings.picture').rows) do if row.name == 'SettingsQuality' then row.set({(int)wanted + 1}) end end");
        var isTold = false;
        game.Until(() =>
        {
            if (QualityGradeSetting.QualityGrade == wanted)
                return true;
            isTold = Eval<bool>("return Z.UIMgr.open.waiting ~= nil and Z.UIMgr.open.waiting.isReady == true");
            return false;
        });
        Assert.True(isTold);
        game.Until(() => !Eval<bool>("return Z.UIMgr:IsActive('waiting')"));
    }

    [Fact]
    public void Whoever_wants_another_makers_enlarger_gets_the_one_that_is_there()
    {
        QualityGradeSetting.UpScaleGrade = EUpScaleGrade.EDLSS;
        Assert.Equal(EUpScaleGrade.EFSR3, QualityGradeSetting.UpScaleGrade);
    }
}

/*
 * Checks that choosing another held button in the gamepad settings changes the modifier and also
 * moves a skill that lay on the chosen button. The script picks the choice by its name, as the
 * player would see it, and the test then reads the bindings from the shared input manager, which
 * Dispose resets.
 */
using Orvex.ZInput;

namespace Play.Tests.Pads;

[Collection(nameof(RunningGame))]
public sealed class HeldButtonTests : IDisposable
{
    const int SecondSkill = InputActionIds.Skill2;

    public void Dispose() => ZInputManager.Instance.ResetMapsAndSave();

    [Fact]
    public void Players_choose_the_button_that_they_hold_for_others()
    {
        Assert.Equal(GamepadElement.LeftTrigger, ElementOf(SecondSkill));
        Scripts.Run("""
            local names = require("play.keys")
            for _, row in ipairs(require("settings.gamepad").rows) do
                if row.name == "KeysHeld" then
                    for place, name in ipairs(row.choices()) do
                        if name == names.NameOfHeld(4) then return row.set(place) end
                    end
                end
            end
            """);
        Assert.Equal((int)GamePadModifier.LeftTrigger, ZInputManager.Instance.GetGamePadModifierIdByIndex(0));
        // The skill lay on the left trigger, which is now the held button, so it has moved to the
        // left shoulder.
        Assert.Equal(GamepadElement.LeftShoulder, ElementOf(SecondSkill));
    }

    static GamepadElement ElementOf(int action) =>
        (GamepadElement)ZInputManager.Instance.GetInputBindingList(InputControlSchemeIds.Play, action).SelectMany(way => way.GamePadElements).Single().ElementId;
}

/*
 * Checks the arithmetic behind camera values without a yard: Calculator's formulas, the choice
 * DataMixer makes among competing items, and the way DataFloatField moves an angle. Formulas are
 * turned into suffix order by ParseSuffixExpression and then worked out by CalculatePoland. The
 * helpers Calculate and Item keep the cases short.
 */
using Data.Tests;
using Orvex.ZGame;
using VeltEngine;
using static Orvex.ZGame.ECalculatorOperator;

namespace World.Tests.Cameras;

public class ValueTests
{
    /// <summary>
    /// Subtraction goes from left to right, so 10 - 4 - 3 is 3. AngleSub takes the first from the
    /// second by the shorter way: 350 and 10 give 20, 10 and 350 give -20, and half a turn gives
    /// 180. Comparisons and logic give 1 or 0, and an empty formula gives 0.
    /// </summary>
    [Theory]
    [InlineData(14, 2, Add, 3, Multiply, 4)]
    [InlineData(20, LeftParenthesis, 2, Add, 3, RightParenthesis, Multiply, 4)]
    [InlineData(3, 10, Subtract, 4, Subtract, 3)]
    [InlineData(7, 1, Max, 5, Add, 2)]
    [InlineData(20, 350, AngleSub, 10)]
    [InlineData(-20, 10, AngleSub, 350)]
    [InlineData(180, 0, AngleSub, 180)]
    [InlineData(1, 3, Big, 2, And, 0, Equal, 0)]
    [InlineData(0, Not, 5, Or, 0)]
    [InlineData(0)]
    public void Formulas_are_worked_out(float result, params object[] formula) => Assert.Equal(result, Calculate(formula), 0.001f);

    [Fact]
    public void Faulty_formulas_fail_and_a_division_by_zero_does_not()
    {
        Assert.Throws<ArgumentException>(() => Calculate(1, 2));
        Assert.Throws<InvalidOperationException>(() => Calculate(1, LeftParenthesis, 2));
        // Dividing by zero gives back the dividend, 5, and logs one error.
        Assert.Single(LoggedErrors.During(() => Assert.Equal(5, Calculate(5, Divide, 0))));
    }

    [Fact]
    public void The_highest_priority_wins_and_of_equal_ones_the_latest()
    {
        var mixer = new DataMixer<int>();
        Assert.Equal((false, 0, null), (mixer.IsUse, mixer.Id, mixer.OriginId));
        mixer.Add(Item(1, 5));
        mixer.Add(Item(2, 5));
        mixer.Add(Item(3, -1));
        Assert.Equal(2, mixer.Id);
        // Adding an id again replaces its entry, so the count stays 3, and makes it the latest
        // among equals.
        mixer.Add(Item(1, 5));
        Assert.Equal((1, 3), (mixer.Id, mixer.DataList.Count));
        // Items are removed by id; the priority of 0 given here differs from the 5 they were added
        // with.
        mixer.Remove(Item(1, 0));
        mixer.Remove(Item(2, 0));
        // Item 3 is still in the list, but its priority of -1 does not put it in force.
        Assert.Equal((false, null), (mixer.IsUse, mixer.OriginId));
    }

    /// <summary>
    /// Without notCache the removed item stays in use. With it the item is out of use, though its
    /// id can still be read. RemoveAll clears both.
    /// </summary>
    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void The_last_one_stays_in_force_unless_told_otherwise(bool notCache, bool isUse)
    {
        var mixer = new DataMixer<int>(notCache);
        mixer.Add(Item(4, 0));
        mixer.Remove(Item(4, 0));
        Assert.Equal((isUse, 4), (mixer.IsUse, mixer.Id));
        mixer.RemoveAll();
        Assert.Equal((false, 0), (mixer.IsUse, mixer.Id));
    }

    [Fact]
    public void A_formula_may_read_what_another_works_out()
    {
        var inner = Calculator.ParseSuffixExpression([new() { Value = 2 }, new() { Operator = Multiply }, new() { Value = 5 }]);
        // The callback runs a second calculation while the outer one is under way, so the two must
        // not disturb each other: 2 * 5 is 10, and 1 + 10 is 11.
        Calculator.Context = _ => Calculator.CalculatePoland(inner);
        var outer = Calculator.ParseSuffixExpression([new() { Value = 1 }, new() { Operator = Add }, new() { ContextMember = EContextMember.InheritLastCameraPos }]);
        Assert.Equal(11, Calculator.CalculatePoland(outer));
        // Context is static and would otherwise reach into later calculations.
        Calculator.Context = null;
    }

    // Half of the template's time has gone.
    [Theory]
    [InlineData(350, 10, 370)]
    [InlineData(10, 350, -10)]
    [InlineData(0, 170, 170)]
    public void A_heading_turns_the_shorter_way_also_when_its_curve_has_begun(float from, float to, float end)
    {
        var template = new CameraMovementConfig { id = 1, duration = 2, alertCurve = KeyframeCurve.Linear(0, 0, 1, 1) };
        var field = new DataFloatField(EFieldFlag.IsAngle | EFieldFlag.CacheTarget) { Value = from };
        var running = new Dictionary<int, RuntimeTemplate> { [1] = new(template, 1) };
        // The value joins at time 1 of 2, when the linear curve is already at one half, and still
        // has to start out from where the field stands.
        field.Add(1, 0, new() { IsUse = true, Value = to }, running[1]);
        var last = from;
        for (var time = 1f; time <= 2; time += 0.125f)
        {
            // A template's time is given when it is built, so each step puts a new one in the
            // dictionary.
            running[1] = new(template, time);
            field.Update(ECameraTriggerType.Tick, running);
            // Eight steps cover the way, so none may exceed an eighth of it. From 350 to 10 that
            // is 20 / 8 = 2.5 degrees, plus a little tolerance; a jump to the middle of the curve
            // would be 10.
            Assert.InRange(MathF.Abs(field.Value - last), 0, MathF.Abs(end - from) / 8 + 0.01f);
            last = field.Value;
        }
        // The end is not folded back into a full turn: 350 to 10 ends at 370, and 10 to 350 at
        // -10.
        Assert.Equal(end, last, 0.001f);
    }

    static MixItem<int> Item(int id, int priority) => new(id, priority, null, id * 10, true);

    /// <summary>
    /// Operators and numbers come mixed as objects; Convert.ToSingle accepts both the whole numbers
    /// and the fractions of the test data.
    /// </summary>
    static float Calculate(params object[] formula) => Calculator.CalculatePoland(Calculator.ParseSuffixExpression(
        Array.ConvertAll(formula, part => part is ECalculatorOperator operation ? new CalculatorItem { Operator = operation } : new() { Value = Convert.ToSingle(part) })));
}

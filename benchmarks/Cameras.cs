/*
 * Times the camera code in two ways: whole frames with many templates running, and single formulas
 * against compiled delegates. Frame builds two managers through Updates, each with configs from
 * Template and a node tree from Rig, and steps their machines. Formula reads the same texts into
 * postfix lists, has Compile turn them into delegates, and checks that both agree before timing. A
 * manager is started and forced into the Default state before its machine is stepped or its
 * context read.
 */
using System.Linq.Expressions;
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Camrig;
using static Orvex.ZGame.ECalculatorOperator;

namespace Benchmarks;

static class Cameras
{
    const int Frames = 2_000, Evaluations = 100_000;
    const float FrameTime = 1 / 60f;

    /// <summary>
    /// Compile handles just the operators that Apply lists; a formula with another one would make
    /// the benchmark throw.
    /// </summary>
    static readonly string[] formulas =
    [
        "(CurZoom + CameraRollDelta * 0.6) max ZoomMin min ZoomMax", "CameraRotX + CameraRotXDelta * 0.18", "((PlayerMoveSpeed - 5) max 0 min 5) * 0.1 + CameraPosZ",
        "PlayerMoveSpeed > 5 and (PlayerState == 0)", "CurZoom * 0.93", "(CameraRotY + CameraRotYDelta * 0.0014) max 0.06 min 0.98", "CurZoom * 0.15 + TrackOffsetY",
        "(InputX * InputX + InputY * InputY) > 0.5", "0 - CurZoom * 0.22", "LookAtPosXExtra + LookAtPosYExtra * 2 - LookAtPosZExtra",
    ];

    [Measure("camera/frame")]
    public static Result Frame()
    {
        using var scene = new EntityScene();
        // Both sides run the same code, with 30 and 10 templates, so a ratio of 3 means that the
        // cost grows in line with their number.
        return Result.Compare(Updates(30), Updates(10), Frames);
    }

    /// <summary>Templates that start anew in every frame, as those do that ease the camera.</summary>
    static Action Updates(int templates)
    {
        var state = new CameraMovementConfigState { ConfigList = [.. Enumerable.Range(0, templates).Select(Template)] };
        var manager = new CameraManager();
        manager.Start(Rig(), [state]);
        var machine = manager.Machine!;
        machine.ForceToTransit(CameraDefine.ECameraState.Default);
        return () =>
        {
            for (var i = 0; i < Frames; i++)
            {
                machine.Update(FrameTime);
                machine.LateUpdate(FrameTime);
            }
            // Guards the timing: if some templates had not started or had dropped out, the run
            // would look quicker than it should.
            if (machine.Current.RuntimeTemplateDict.Count != templates)
                throw new InvalidOperationException($"{machine.Current.RuntimeTemplateDict.Count} templates run instead of {templates}");
        };
    }

    static CameraMovementConfig Template(int id)
    {
        // The index wraps, so template 12 gets formula 2, and 30 templates use each of the ten
        // formulas three times. One item serves three fields, so its formula stands in each of
        // them.
        var value = new ConfigItem<float> { IsUse = true, CalculatorExpression = FormulaReader.Read(formulas[id % formulas.Length]) };
        return new()
        {
            id = id + 1, priority = id, contextEvent = ECameraTriggerType.Tick, duration = 1, alertCurve = CurveConverter.Approach(6),
            DataConfigBaseTemplate = new Data_P_ZG_CameraMovementDataField_Config { CurZoom = value, LookAtPosX = value },
            ControlConfigBaseTemplate = new Control_C_CamrigComposer_Config { m_BiasX = value },
        };
    }

    internal static Scenode Rig()
    {
        var root = new Scenode("camera");
        AddNode(root, "main camera", typeof(Camera), typeof(CamrigBrain));
        var rigs = AddNode(root, "CM");
        AddNode(rigs, "TargetGroup", typeof(CamrigTargetGroup));
        var lookAt = AddNode(rigs, "LookAt");
        foreach (var state in Enum.GetValues<CameraDefine.ECameraState>())
            if (new CameraStateMachine().GetStateInstance(state) != null)
            {
                var node = rigs;
                // Walks the path down from the CM node and adds only what is missing, so that
                // states whose paths begin alike share those nodes.
                foreach (var part in CameraStateMachine.RigOf(state).Split('/'))
                    node = node.Transform.Find(part)?.Scenode ?? AddNode(node, part);
                if (state is CameraDefine.ECameraState.Default)
                {
                    var look = node.AddComponent<CamrigFreeLook>();
                    (look.Follow, look.LookAt) = (AddNode(rigs, "Follow").Transform, lookAt.Transform);
                }
            }
        return root;
    }

    static Scenode AddNode(Scenode parent, string name, params Type[] components)
    {
        var node = new Scenode(name, components);
        node.Transform.SetParent(parent.Transform, false);
        return node;
    }

    [Measure("camera/formula")]
    public static Result Formula()
    {
        using var scene = new EntityScene();
        var manager = new CameraManager();
        manager.Start(Rig(), []);
        manager.ForceToTransit(CameraDefine.ECameraState.Default);
        var context = manager.StateMachineContext!;
        var read = formulas.Select(FormulaReader.Read).ToArray();
        var compiled = read.Select(formula => Compile(formula, context)).ToArray();
        // The comparison is exact, and a NaN on either side counts as a difference too.
        foreach (var (formula, peer) in read.Zip(compiled))
            if (Calculator.CalculatePoland(formula) != peer())
                throw new InvalidOperationException("they differ");
        return Result.Compare(
            () =>
            {
                for (var i = 0; i < Evaluations; i++)
                    Calculator.CalculatePoland(read[i % read.Length]);
            },
            () =>
            {
                for (var i = 0; i < Evaluations; i++)
                    compiled[i % compiled.Length]();
            },
            Evaluations);
    }

    /// <summary>
    /// Rebuilds the tree from postfix order with a stack: for CurZoom, 0.93, Multiply it pushes two
    /// operands and then joins them. Constants are baked in, while context members become calls on
    /// this context object, so the delegate reads them anew at each evaluation.
    /// </summary>
    static Func<float> Compile(List<CalculatorItem> formula, CameraFsmContext context)
    {
        var stack = new Stack<Expression>();
        foreach (var item in formula)
            if (item.Operator != None)
            {
                // The right operand lies on top. Taken the other way round, 0 - CurZoom * 0.22
                // would change its sign.
                var right = stack.Pop();
                stack.Push(Apply(item.Operator, stack.Pop(), right));
            }
            else
                stack.Push(item.ContextMember == EContextMember.None ? Expression.Constant(item.Value)
                    : Expression.Call(Expression.Constant(context), nameof(CameraFsmContext.GetContextMember), null, Expression.Constant(item.ContextMember)));
        // What is left on the stack is the whole formula; an empty list fails here, as Pop throws.
        return Expression.Lambda<Func<float>>(stack.Pop()).Compile();
    }

    /// <summary>
    /// Conditions come out as 1 or 0 in floats, because a result may be the operand of a further
    /// operator or the delegate's own result. And takes any value but zero as true, so 0.5 and 2
    /// give 1.
    /// </summary>
    static Expression Apply(ECalculatorOperator operation, Expression left, Expression right)
    {
        var zero = Expression.Constant(0f);
        return operation switch
        {
            Add => Expression.Add(left, right),
            Subtract => Expression.Subtract(left, right),
            Multiply => Expression.Multiply(left, right),
            Max => Expression.Call(typeof(MathF), nameof(MathF.Max), null, left, right),
            Min => Expression.Call(typeof(MathF), nameof(MathF.Min), null, left, right),
            Big => Truth(Expression.GreaterThan(left, right)),
            Equal => Truth(Expression.Equal(left, right)),
            And => Truth(Expression.AndAlso(Expression.NotEqual(left, zero), Expression.NotEqual(right, zero))),
            _ => throw new NotSupportedException(operation.ToString()),
        };
    }

    static Expression Truth(Expression condition) => Expression.Condition(condition, Expression.Constant(1f), Expression.Constant(0f));
}

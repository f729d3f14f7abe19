/*
 * Runs a small workflow, one flow nested in another, and compares the order of its calls with a
 * written list. Run travels along as the context: each middleware and action reports to it by
 * name, and it makes the one call named in trouble fail, cancel or refuse. Every step completes at
 * once, so the test needs neither the engine nor a frame.
 */
using DAraz;
using Orvex.WorkFlowFramework;
using VeltEngine;
using VeltEngine.Container;

namespace Client.Tests;

public sealed class WorkFlowTests
{
    /// <summary>What the steps of a run did, and the one call that goes wrong in it.</summary>
    sealed class Run(string trouble)
    {
        public List<string> Calls { get; } = [];

        public bool Call(string name)
        {
            // Written down before the trouble starts, so the call that goes wrong is in the list
            // as well.
            Calls.Add(name);
            if (trouble == name + " fails")
                throw new InvalidOperationException(name);
            // Throws the cancel exception, so the run ends as Canceled and not as Faulted.
            if (trouble == name + " is cancelled")
                ZCancelSource.EnsureNotCanceled(0);
            // False only for the call that refuses. Middlewares hand this on as their leave to
            // continue; actions ignore it.
            return trouble != name + " refuses";
        }

        /// <summary>
        /// Writes entries such as "First!self:First" for the step that failed itself,
        /// "Within!:First" for one around it, and "Around!" when there was a cancel and so no
        /// error.
        /// </summary>
        public void Cancel(string name, bool isSelf, Exception? error) =>
            Call($"{name}!{(isSelf ? "self" : "")}{(error == null ? "" : ":" + error.Message)}");
    }

    /// <summary>
    /// GetType gives the name of the derived class, so First needs no code of its own to appear in
    /// the list.
    /// </summary>
    abstract class Action : IAsyncActionNode<Run>
    {
        async VeltTask IAsyncActionNode<Run>.ExecuteAsync(WorkFlowContext<Run> context, ZCancelSource cancelSource)
        {
            await VeltTask.Completed;
            context.ContextData.Call(GetType().Name);
        }

        async VeltTask IAsyncActionNode<Run>.OnCanceledAsync(WorkFlowContext<Run> context, bool isSelf, Exception? error)
        {
            await VeltTask.Completed;
            context.ContextData.Cancel(GetType().Name, isSelf, error);
        }
    }

    /// <summary>
    /// The synchronous kind of middleware; Within is the asynchronous one, so a run passes through
    /// both.
    /// </summary>
    sealed class Around : ISyncMiddleware<Run>
    {
        public bool BeforeNext(WorkFlowContext<Run> context, ZCancelSource cancelSource) => context.ContextData.Call("Around>");
        public void AfterNext(WorkFlowContext<Run> context) => context.ContextData.Call("<Around");
        public void OnCanceled(WorkFlowContext<Run> context, bool isSelf, Exception? e) => context.ContextData.Cancel("Around", isSelf, e);
    }

    sealed class Within : IAsyncMiddleware<Run>
    {
        public async VeltTask<bool> BeforeNextAsync(WorkFlowContext<Run> context, ZCancelSource cancelSource)
        {
            await VeltTask.Completed;
            return context.ContextData.Call("Within>");
        }

        public async VeltTask AfterNextAsync(WorkFlowContext<Run> context)
        {
            await VeltTask.Completed;
            context.ContextData.Call("<Within");
        }

        public async VeltTask OnCanceledAsync(WorkFlowContext<Run> context, bool isSelf, Exception? error)
        {
            await VeltTask.Completed;
            context.ContextData.Cancel("Within", isSelf, error);
        }
    }

    sealed class First : Action;

    /// <summary>
    /// Implements the synchronous interface, so the inner flow mixes both kinds of action.
    /// </summary>
    sealed class Second : ISyncActionNode<Run>
    {
        public void Execute(WorkFlowContext<Run> context, ZCancelSource cancelSource) => context.ContextData.Call("Second");
        public void OnCanceled(WorkFlowContext<Run> context, bool isSelf, Exception? e) => context.ContextData.Cancel("Second", isSelf, e);
    }

    sealed class Inner : WorkFlow<Run>;

    sealed class Outer : WorkFlow<Run>
    {
        public static void BuildFromContainer(IContainerBuilder builder)
        {
            // Inner is registered as a flow of its own, and Outer then takes it as its last step,
            // inside both middlewares.
            new WorkFlowBuilder<Run>().UseAction<First>().UseAction<Second>().BuildWorkFlow<Inner>(builder);
            new WorkFlowBuilder<Run>().UseMiddleware<Around>().UseMiddleware<Within>().UseWorkFlow<Inner>().BuildWorkFlow<Outer>(builder);
        }
    }

    /// <summary>
    /// A refusal is no error: the steps further in are skipped, the refusing middleware gets no
    /// AfterNext, and the one outside it still does. When "&lt;Within" fails, the steps are already
    /// done and the run still succeeds. After a failure or cancel, only those that had begun are
    /// told, from the inside out; with "Within&gt; is cancelled" neither First nor Second appears.
    /// </summary>
    [Theory]
    [InlineData("", "Around> Within> First Second <Within <Around", "Succeeded")]
    [InlineData("Around> refuses", "Around>", "Succeeded")]
    [InlineData("Within> refuses", "Around> Within> <Around", "Succeeded")]
    [InlineData("<Within fails", "Around> Within> First Second <Within <Around", "Succeeded")]
    [InlineData("First fails", "Around> Within> First First!self:First Within!:First Around!:First", "Faulted")]
    [InlineData("Second fails", "Around> Within> First Second Second!self:Second First!:Second Within!:Second Around!:Second", "Faulted")]
    [InlineData("Second is cancelled", "Around> Within> First Second Second!self First! Within! Around!", "Canceled")]
    [InlineData("Within> is cancelled", "Around> Within> Within!self Around!", "Canceled")]
    public void Steps_run_in_order_and_hear_of_the_end_in_reverse(string trouble, string calls, string end)
    {
        var builder = new ContainerBuilder();
        Outer.BuildFromContainer(builder);
        // Registering a second time must change nothing: each step still appears once in the list.
        Outer.BuildFromContainer(builder);
        using var container = builder.Build();
        var run = new Run(trouble);

        // The task is not awaited. It is finished when the call returns, so the list and the
        // status can be read right away.
        var task = container.Resolve<Outer>().ExecuteAsync(run, ZCancelSource.Rent());

        Assert.Equal(calls, string.Join(' ', run.Calls));
        Assert.Equal(end, task.Status.ToString());
        // A cancelled run throws the one shared exception object, not a new one with the same
        // text.
        if (end == "Canceled")
            Assert.Same(ZCancelSource.CancelException, Record.Exception(() => task.AsTask().GetAwaiter().GetResult()));
    }
}

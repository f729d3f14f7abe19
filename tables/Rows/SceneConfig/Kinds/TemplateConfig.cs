/*
 * Answers from the single row that Bind stores, and returns to the concrete kind's pool on
 * Recycle. Base is null before Bind, so bind before reading Id or ModelId.
 */
using DAraz.Pool;
using Halvor;

namespace Orvex;

/// <summary>Base of the kinds that have a template only.</summary>
public abstract class TemplateConfig<TSelf, TBase> : IEntityConfig where TSelf : TemplateConfig<TSelf, TBase> where TBase : class, ITemplateRow
{
    protected TBase Base { get; private set; } = null!;

    public override int Id => Base.Id;
    public override int ModelId => Base.ModelID;

    public virtual void Bind(TBase baseInfo) => Base = baseInfo;

    public override void Recycle() => ZObjectPool<TSelf>.Shared.Recycle((TSelf)this);
}

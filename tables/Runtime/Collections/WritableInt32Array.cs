namespace Halvor.Table;

/// <summary>Integers collected at run time, for those who take the arrays of tables.</summary>
public sealed class WritableInt32Array : TableArray<int>
{
    readonly List<int> data = [];

    public override int Length => data.Count;

    public override int this[int x]
    {
        get => data[x];
        set => data[x] = value;
    }

    public override bool Contains(int v) => data.Contains(v);

    public void Add(int value) => data.Add(value);
}

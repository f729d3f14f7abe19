namespace Weftwright.Logic;

/// <summary>Takes one of its exits, by their weights. Without an exit it waits until the flow is stopped.</summary>
public partial class EPFlowNodeRandomProb
{
    public override void OnEnter()
    {
        base.OnEnter();
        SetToFinish();
    }

    public override void OnLeave()
    {
        base.OnLeave();
        if (res?.trans is { Count: > 0 } exits)
            HandOver(exits, Draw(exits.Count));
    }

    // Weights that do not belong to the exits, or come to nothing, leave all with the same chance.
    int Draw(int exits)
    {
        var weights = res!.probability ?? [];
        var total = 0;
        foreach (var weight in weights)
            total += flow.GetVarIntUnite(weight);
        if (weights.Length != exits || total <= 0)
            return Random.Shared.Next(exits);
        var (draw, sum, index) = (Random.Shared.Next(total), 0, 0);
        while ((sum += flow.GetVarIntUnite(weights[index])) <= draw)
            index++;
        return index;
    }
}

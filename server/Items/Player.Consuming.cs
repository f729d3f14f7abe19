/*
 * Lets the player eat or drink from the bag. Consume checks in order whether it may happen now,
 * whether the pause is over and whether anything is left, and then has Taste apply the effect.
 * Only if that changed something does it take one away and start a new pause, which holds for
 * other food too.
 */
using VexorServer.Items;
using Zlife;

namespace VexorServer.World;

// Food and potions, of which one has to be swallowed before the next.
public sealed partial class Player
{
    long hungryAt;

    internal ConsumeReply Consume(int item)
    {
        var bag = Data.ItemPackage.Packages[Bag].Items;
        var left = (int)Math.Max(hungryAt - Scene.Now, 0);
        // Taste stands last because it already changes the player; a refusal before it costs
        // nothing.
        var result = FoodTables.Food(item) is not { } food || !IsInScene || IsBeyondControl ? ConsumeResult.NotNow
            : left > 0 ? ConsumeResult.TooSoon
            : bag.GetValueOrDefault(item) is not { Count: > 0 } held ? ConsumeResult.NothingLeft
            : Taste(food) ? ConsumeResult.Consumed : ConsumeResult.NotNeeded;
        if (result != ConsumeResult.Consumed)
            return new() { Result = result, PauseMs = left };
        if (--bag[item].Count == 0)
            bag.Remove(item);
        left = FoodTables.Food(item)!.Pause * 1000;
        // A Pause of 30 becomes 30000 ms, added to the scene's time.
        hungryAt = Scene.Now + left;
        return new() { Result = result, PauseMs = left };
    }

    /// <returns>false if it would change nothing</returns>
    bool Taste(FoodRule food)
    {
        switch (food.Effect)
        {
            case FoodEffect.Heals when Health < MaxHealth:
                SetHealth(Health + food.Amount);
                return true;
            case FoodEffect.Energy when strength < FullEnergy:
                SetStrength(Math.Min(strength + food.Amount, FullEnergy));
                return true;
            case FoodEffect.Buff:
                AddBuff(food.Amount, 1, null);
                return true;
            default:
                return false;
        }
    }
}

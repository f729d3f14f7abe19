namespace VexorServer.Items;

/// <param name="Amount">of health or energy, or the number of the buff</param>
/// <param name="Pause">seconds until anything can be eaten or drunk again</param>
sealed record FoodRule(int Item, FoodEffect Effect, int Amount, int Pause);

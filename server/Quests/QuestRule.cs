namespace VexorServer.Quests;

/// <param name="Npc">who gives it</param>
/// <param name="Flow">the talk in which the player takes it on</param>
/// <param name="Award">a row of the table of awards</param>
/// <param name="Before">quests that have to be finished</param>
sealed record QuestRule(int Id, int Npc, int Flow, int Award, int[] Before, int FirstStep, Dictionary<int, StepRule> Steps);

namespace VexorServer.Quests;

/// <param name="Next">0 for the last one</param>
sealed record StepRule(int Id, int Next, GoalRule[] Goals);

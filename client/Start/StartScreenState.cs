namespace StartedScreen;

/// <summary>What the start screen is about; the stage shows what belongs to it.</summary>
public enum StartScreenState { Race, Class, Name, ChooseHero, Tutorial }

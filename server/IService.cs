namespace Practice;

/// <summary>Found and shared like a feature, but has no address of its own.</summary>
internal interface IService;

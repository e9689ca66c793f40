using Practice.Lines;
using Practice.Saves;

namespace Practice.Battle;

/// <summary>The lines into battles.</summary>
internal sealed class BattleNode(Store store, IHostApplicationLifetime life) : Node(store, life), IService;

// What most files of the game need. Tests, gallery and program share this list, though not each needs all of it.
#pragma warning disable IDE0005
global using System.Numerics;
global using Engine;
global using FenloLib;
global using FenloLib.AudioLayer;
global using FenloLib.NavigationLayer;
global using FenloLib.NavigationLayer.PopupManager.Abstraction;
global using Game.Analytics;
global using Game.Backend;
global using Game.Content;
global using Game.Games;
global using Game.Items;
global using Game.MainMenu;
global using Game.Match;
global using Game.Platform;
global using Game.Profile;
global using Game.Rewards;
global using Game.Session;
global using Game.Shop;
global using Game.Ui;
global using Game.Web;
global using Game.Withdrawals;
// The client of the back end has a kind of its own, which only it uses.
global using HttpMethod = System.Net.Http.HttpMethod;

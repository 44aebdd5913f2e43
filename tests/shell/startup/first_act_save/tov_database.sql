CREATE TABLE "DBConfigVersion"("id" integer primary key not null, "name" varchar, "version" integer, "config_set_name" varchar);
insert into DBConfigVersion values
(1,'hero',1,null),
(2,'weapon',1,null),
(3,'gear',1,null),
(4,'enemy',1,null),
(5,'act',1,null),
(6,'mission',1,null),
(7,'mission_reward',1,null),
(8,'hero_skill',1,null),
(9,'chest',1,null),
(10,'game_config',1,null),
(11,'shop',1,null),
(12,'compose_gear',1,null),
(13,'compose_material',1,null),
(14,'offer',1,null),
(15,'room',1,null),
(16,'daily_mission',1,null),
(17,'daily_mission_task',1,null),
(18,'medal',1,null),
(19,'challenge_pack',1,null),
(20,'challenge_mission',1,null),
(21,'assignment',1,null),
(22,'survival',1,null),
(23,'watch_ad_reward',1,null),
(24,'event',1,null),
(25,'event_store',1,null),
(26,'event_task',1,null),
(27,'strike',1,null),
(28,'stamina',1,null),
(29,'home_notice',1,null),
(30,'arena_shop',1,null),
(31,'rank_reward',1,null),
(32,'daily_gift',1,null),
(33,'daily_sub',1,null),
(34,'bp_task',1,null),
(35,'bp_reward',1,null),
(36,'error_code',1,null),
(37,'tutorial',1,null),
(38,'tutorial_action',1,null),
(39,'language',1,null);
CREATE TABLE "DBGameData"("id" integer primary key autoincrement not null, "gold" bigint, "ruby" bigint, "exp" integer, "level" integer, "medal" integer, "name_change_count" integer, "compose_slot" integer, "last_mission_id" integer, "playerId" integer, "revive" integer, "total_power" integer, "best_hero" integer, "total_gold" bigint, "daily_reset_time" datetime, "shop_token" integer, "db_data" varchar, "db_stamina" varchar, "db_material" varchar, "db_chest_time" varchar, "db_shop_time" varchar, "db_tokens" varchar);
insert into DBGameData values
(1,20793,13,165,13,0,0,1,0,1,1,4695,2740,22343,'2026-09-21 14:13:20',0,'{"ad_watched":1,"gold_spent":1550,"ruby_spent":240,"chest_opened":24,"login_day_count":1,"purchase_count":0,"ad_watched_step":0,"mail_rewards":null,"badges":{"badge_assault":{"m":57},"badge_sniper":{"m":26},"badge_tanker":{"m":0},"badge_hitman":{"m":22},"badge_merc":{"m":14}},"skillpoint":77,"hero_skill":{"Grenade":1,"RocketLauncher":1,"Courage":1,"Blink":1,"SilentSlash":1,"Critical":2},"user_segment":"default","bp_time_frame":null,"bp_token":0,"bp_purchase":null}','{"type":1,"value":28,"start_time":"2026-09-21T14:14:19.2924545Z"}','{"m":1195}','{"chest_wood":{"reset_time":"2026-09-21T14:13:20.2174742Z","last_free_open":"2026-09-25T18:14:48.6591212Z","free_open":4,"ads_open":1,"last_ads_open":"2026-09-21T14:14:48.6591212Z"},"chest_iron":{"reset_time":"2026-09-21T14:13:20.2174742Z","last_free_open":"2026-09-25T18:14:48.6591212Z","free_open":5},"chest_gold":{"reset_time":"2026-09-21T14:13:20.2174742Z","last_free_open":"2026-09-25T18:14:48.6591212Z","free_open":3},"chest_premium":{"reset_time":"2026-09-21T14:13:20.2174742Z","ads_open":0,"last_ads_open":null},"chest_shard":{"reset_time":"2026-09-21T14:13:20.2174742Z","last_free_open":"2026-09-25T18:14:48.6591212Z","free_open":4,"ads_open":0,"last_ads_open":"2026-09-21T14:13:20.2174742Z"}}','{}','{}');
CREATE TABLE "DBHeroEquipment"("id" integer primary key autoincrement not null, "hero_uid" varchar, "weapon_uid" varchar, "helmet_uid" varchar, "gloves_uid" varchar, "armor_uid" varchar, "bag_uid" varchar, "boots_uid" varchar, "belt_uid" varchar);
insert into DBHeroEquipment values
(1,'438e64b7-857e-47f3-b914-2fed2b64c446','fbd1874e-19a1-4b0d-9248-2877e965c269','ad16019d-df07-45a0-8509-79edc278d1fa','47f0d05f-81cc-417c-844b-460715ec4d16','3d9857ca-c23f-4d34-afeb-da7f5f412134','b2101f6d-7adb-4fb9-b520-bfc104704a7f','','b57dbca0-2368-49dd-a542-fb1b82c679cd'),
(2,'9a409385-64c9-463d-bd52-f65c2a435ae3','da2099c3-ef09-4fe4-8721-5cac9720c8ce','466f8eb7-8915-44fe-8add-45a38a054c73','25d5b1e0-d822-4717-8e0b-de99e949f020','f040ed13-5198-4617-9fd9-f291cacb4aff','6b257692-2cfe-44ec-995d-0268dd7a3486','','b894344c-ae04-4cf9-a08e-26a04c68ffeb');
CREATE TABLE "DBHeroShard"("id" integer primary key autoincrement not null, "count" integer, "playerId" integer, "hero_ref_id" integer);
insert into DBHeroShard values
(1,4,1,2),
(2,1,1,10),
(3,1,1,12),
(4,2,1,13),
(5,2,1,8),
(6,2,1,5),
(7,1,1,4);
CREATE TABLE "DBPlayer"("id" integer primary key not null, "username" varchar, "game_id" varchar, "email" varchar, "fbid" varchar, "avatar" varchar, "device_id" varchar, "session_token" varchar, "config_set_name" varchar, "os_type" varchar, "country_code" varchar, "hack" integer, "last_config" integer, "first_config" integer);
insert into DBPlayer values
(1,'Guest','Guest',null,null,'',null,null,'update_64','android','',0,64,64);
CREATE TABLE "DBPlayerAct"("id" integer primary key autoincrement not null, "playerId" integer, "actId" integer, "difficulty" varchar, "db_claims" varchar);
insert into DBPlayerAct values
(1,1,1,'normal','[1,1,1]'),
(2,1,1,'hard','[1,1,1]');
CREATE TABLE "DBPlayerChest"("id" integer primary key autoincrement not null, "playerId" integer, "chest_ref_id" integer, "chest_type" varchar, "is_opened" integer, "uid" varchar, "result" varchar, "source" varchar, "db_data" varchar);
insert into DBPlayerChest values
(1,1,4,'gold',1,'01780278-7aaa-4855-9961-b6afadc75682','{"item_type":"gear","item_id":422,"item_level":8,"ref_id":"a8c5d952-bbdc-45da-ba5f-44fa3bae1760"}',null,null),
(2,1,2,'wood',1,'618ebee0-af61-478d-886a-68f36e3aa24e','{"item_type":"weapon","item_id":21,"item_level":9,"ref_id":"09e3bf02-0e85-4483-866f-01c7e44f6aa5"}',null,null),
(3,1,3,'iron',1,'095e4d16-03c2-4d05-8e16-c73248276396','{"item_type":"gear","item_id":231,"item_level":11,"ref_id":"f040ed13-5198-4617-9fd9-f291cacb4aff"}',null,null),
(4,1,3,'iron',0,'e880bc7f-2830-4633-a773-dde1181328e7',null,null,null),
(5,1,4,'gold',0,'a912a845-5e0b-4865-9d6c-15e8fddcb429',null,null,null),
(6,1,2,'wood',0,'e7d3287d-890c-4048-8035-4e49b0eda001',null,null,null);
CREATE TABLE "DBPlayerGear"("id" integer primary key autoincrement not null, "level" integer, "bonus" integer, "playerId" integer, "gear_ref_id" integer, "power" float, "uid" varchar);
insert into DBPlayerGear values
(8,11,0,1,231,0.0,'f040ed13-5198-4617-9fd9-f291cacb4aff'),
(10,7,0,1,241,0.0,'6b257692-2cfe-44ec-995d-0268dd7a3486'),
(12,7,0,1,441,0.0,'b2101f6d-7adb-4fb9-b520-bfc104704a7f'),
(13,10,0,1,411,0.0,'ad16019d-df07-45a0-8509-79edc278d1fa'),
(16,9,0,1,221,0.0,'25d5b1e0-d822-4717-8e0b-de99e949f020'),
(18,9,0,1,420,0.0,'47f0d05f-81cc-417c-844b-460715ec4d16'),
(19,10,0,1,450,0.0,'b57dbca0-2368-49dd-a542-fb1b82c679cd'),
(21,7,0,1,431,0.0,'3d9857ca-c23f-4d34-afeb-da7f5f412134'),
(22,13,0,1,251,0.0,'b894344c-ae04-4cf9-a08e-26a04c68ffeb'),
(23,11,0,1,211,0.0,'466f8eb7-8915-44fe-8add-45a38a054c73'),
(1,2,0,1,410,0.0,'cc2ad3dc-dab5-42ab-a1cc-88551f86a24e'),
(2,3,0,1,430,0.0,'1a2912d3-8e25-4609-ab4d-e085a18719b0'),
(3,4,0,1,421,0.0,'84fe5d05-a23a-49ad-9b59-3f24f28f39a9'),
(4,10,0,1,430,0.0,'abe79aa8-604a-47b4-a711-dc52955d341b');
CREATE TABLE "DBPlayerHero"("id" integer primary key autoincrement not null, "level" integer, "evolve" integer, "current_skin" integer, "playerId" integer, "hero_ref_id" integer, "busy_status" integer, "power" integer, "hp" integer, "uid" varchar);
insert into DBPlayerHero values
(1,4,1,0,1,4,0,1915,0,'438e64b7-857e-47f3-b914-2fed2b64c446'),
(2,3,2,0,1,2,0,2740,0,'9a409385-64c9-463d-bd52-f65c2a435ae3');
CREATE TABLE "DBPlayerHeroSkill"("id" integer primary key autoincrement not null, "name_code" varchar, "level" integer);
insert into DBPlayerHeroSkill values
(1,'Grenade',1),
(2,'RocketLauncher',1),
(3,'Courage',1),
(4,'Blink',1),
(5,'SilentSlash',1),
(6,'Critical',2);
CREATE TABLE "DBPlayerMission"("id" integer primary key not null, "playerId" integer, "mission_ref_id" integer, "is_complete" integer, "complete_mission1" integer, "complete_mission2" integer, "complete_mission3" integer, "play_count" integer, "difficulty" varchar);
insert into DBPlayerMission values
(1,1,1,1,1,1,1,2,'normal'),
(2,1,2,1,1,1,1,1,'normal'),
(3,1,3,1,1,0,1,1,'normal'),
(4,1,4,1,1,1,0,1,'normal'),
(5,1,5,1,1,1,1,1,'normal'),
(6,1,6,1,1,1,1,1,'normal'),
(7,1,1,1,1,1,1,1,'hard'),
(8,1,2,1,1,1,1,1,'hard'),
(9,1,3,1,1,0,1,1,'hard'),
(10,1,4,1,1,1,0,1,'hard'),
(11,1,5,1,1,1,1,1,'hard'),
(12,1,6,1,1,1,1,1,'hard');
CREATE TABLE "DBPlayerRoom"("id" integer primary key autoincrement not null, "playerId" integer, "room_ref_id" integer, "level" integer, "is_upgrading" integer, "time_start" datetime, "ad_time" integer);
insert into DBPlayerRoom values
(1,1,2,1,1,'2026-09-25 18:14:48',0);
CREATE TABLE "DBPlayerWeapon"("id" integer primary key autoincrement not null, "level" integer, "playerId" integer, "weapon_ref_id" integer, "power" float, "uid" varchar);
insert into DBPlayerWeapon values
(1,2,1,41,0.0,'fbd1874e-19a1-4b0d-9248-2877e965c269'),
(2,6,1,42,0.0,'da2099c3-ef09-4fe4-8721-5cac9720c8ce'),
(3,10,1,21,0.0,'09e3bf02-0e85-4483-866f-01c7e44f6aa5'),
(4,14,1,41,0.0,'e70f6806-6d00-402a-bf4d-ba6fdd154bc7'),
(5,8,1,41,0.0,'80930bd3-5075-43d1-a7d5-0155fb87e1a0');
CREATE TABLE "DBUpdateTask"("id" integer primary key autoincrement not null, "name_code" varchar, "type" varchar, "data" varchar, "status" integer, "retry_count" integer);
insert into DBUpdateTask values
(1,'task_create_player','override','',0,0),
(2,'task_update_game_data','override','',0,0),
(3,'task_update_hero_id','override','438e64b7-857e-47f3-b914-2fed2b64c446',0,0),
(4,'task_update_mission','increment','{"id":1,"playerId":1,"mission_ref_id":1,"is_complete":true,"complete_mission1":true,"complete_mission2":true,"complete_mission3":true,"play_count":1,"difficulty":"normal"}',0,0),
(6,'task_update_weapon','increment','[{"id":1,"level":1,"playerId":1,"weapon_ref_id":41,"power":0,"uid":"fbd1874e-19a1-4b0d-9248-2877e965c269"}]',0,0),
(8,'task_update_gear','increment','[{"id":1,"level":2,"bonus":0,"playerId":1,"gear_ref_id":410,"power":0,"uid":"cc2ad3dc-dab5-42ab-a1cc-88551f86a24e"}]',0,0),
(21,'task_update_chest','increment','[{"id":1,"playerId":1,"chest_ref_id":4,"chest_type":"gold","is_opened":false,"uid":"01780278-7aaa-4855-9961-b6afadc75682","result":null,"source":null,"data":null}]',0,0),
(25,'task_update_hero_shard_id','override','2',0,0),
(26,'task_update_act','increment','{"id":1,"playerId":1,"actId":1,"difficulty":"normal","claims":[1,0,0]}',0,0),
(87,'task_update_hero_equipment_id','override','438e64b7-857e-47f3-b914-2fed2b64c446',0,0),
(94,'task_update_room','increment','{"id":1,"playerId":1,"room_ref_id":2,"level":1,"is_upgrading":true,"time_start":"2026-09-25T18:14:48.6591212","ad_time":0}',0,0);

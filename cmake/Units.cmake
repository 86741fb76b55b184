# Which sources are compiled together. Each folder is one unit: its headers are read once, and a new file
# reshuffles nothing. So names that are local to a file must differ within their unit.

# Small folders join their neighbours: "pattern=unit". The first pattern that fits the folder counts.
set(JOINED_FOLDERS
  "^config/(missions|positions|map|loading|zombies|raidboss|effects|battleitems)$=config_battles"
  "^config/(weapons|skins|drones|cards|progression)$=config_weapons"
  "^config/=config_lobby"
  "^core/(assets|components|pathfinding|texts)$=core"
  "^core/(definitions|device|sound)$=core_device"
  "^net/(functions|records|wire)$=net"
  "^data/(cloud|save|economy|quests)$=data_save"
  "^meta/quests/=meta_quests_screens"
  "^ui/framework/(build|bundles|context|device|entities|reports)$=ui_framework_systems"
  "^ui/framework/(script|tutorial)$=ui_framework_script"
  "^ui/widgets/(effects|layout|options|scroll)$=ui_widgets"
  "^ui/widgets/(badges|rewards|tooltips)$=ui_widgets_rewards"
  "^ui/(rating|widgets/preview|widgets/topbar)$=ui_screens"
  "^engine/(device|input|path|pool|services|session|table|time)$=engine_session")

# Sets `result` to the name of the unit that a source belongs to.
function(unit_of source result)
  get_filename_component(folder ${source} DIRECTORY)
  string(REPLACE / _ unit ${folder})
  foreach(rule IN LISTS JOINED_FOLDERS)
    string(REPLACE = ";" sides "${rule}")
    list(GET sides 0 pattern)
    if(folder MATCHES "${pattern}")
      list(GET sides 1 unit)
      break()
    endif()
  endforeach()
  set(${result} ${unit} PARENT_SCOPE)
endfunction()

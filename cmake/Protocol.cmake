# The messages of the game server: protoc turns net/protocol/*.proto into generated/protocol/, and the target
# `protocol` compiles them. Their names are global (FAIL, LOGIN), so only the sources of net/commands and
# net/standin include "protocol/Messages.h", and no header does.

file(GLOB schemas CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/net/protocol/*.proto)
set(generated ${CMAKE_BINARY_DIR}/generated/protocol)
set(written)
set(all_headers "#pragma once\n")
set(all_sources "#include <protocol/Messages.h>\n")  # a system header, as for all who include it
foreach(schema IN LISTS schemas)
  get_filename_component(name ${schema} NAME_WE)
  list(APPEND written ${generated}/${name}.pb.h ${generated}/${name}.pb.cc)
  string(APPEND all_headers "#include \"${name}.pb.h\"\n")
  # One unit for all of them, which takes a tenth of the time. Each has two tables of the same names.
  string(APPEND all_sources
    "#define schemas schemas_${name}\n#define file_default_instances instances_${name}\n"
    "#include \"${name}.pb.cc\"\n#undef schemas\n#undef file_default_instances\n")
endforeach()
file(CONFIGURE OUTPUT ${generated}/Messages.h CONTENT "${all_headers}")
file(CONFIGURE OUTPUT ${generated}/Messages.cpp CONTENT "${all_sources}")

add_custom_command(OUTPUT ${written}
  COMMAND protobuf::protoc --proto_path=${CMAKE_SOURCE_DIR}/net/protocol --cpp_out=${generated} ${schemas}
  DEPENDS ${schemas} COMMENT "Writing the server's messages" VERBATIM)
set_source_files_properties(${written} PROPERTIES HEADER_FILE_ONLY ON)

add_library(protocol STATIC ${generated}/Messages.cpp ${written})
target_include_directories(protocol SYSTEM PUBLIC ${CMAKE_BINARY_DIR}/generated)
target_compile_options(protocol PRIVATE -w ${QUORVEL_GAME_OPTIONS})
target_link_libraries(protocol PUBLIC protobuf::libprotobuf)
